namespace Foundation.Storage.Encryption;

/// <summary>Makes bytes unreadable to anyone without the key.</summary>
public interface IEncryptor
{
    byte[] Encrypt(byte[] bytes);
}
