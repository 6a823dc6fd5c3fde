namespace Foundation.Storage.Encryption;

/// <summary>Makes encrypted bytes readable again.</summary>
public interface IDecryptor
{
    byte[] Decrypt(byte[] bytes);
}
