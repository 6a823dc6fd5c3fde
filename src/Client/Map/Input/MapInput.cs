using Engine.Input;
using Engine.Input.Raycasts;
using Engine.Objects;
using Foundation.Services;

namespace Client.Map.Input;

/// <summary>Connects the map with the mouse and its cursors.</summary>
public static class MapInput
{
    /// <summary>Registers its services. The returned components belong to the map.</summary>
    public static Component[] Compose(Container services, GameMap map)
    {
        var cursors = new MouseCursorManager
        {
            InteractableCursorTexture = CursorPictures.Control,
            MoveCursorTexture = CursorPictures.Movement,
            SelectTargetCursorTexture = CursorPictures.Target,
        };
        var countries = new WorldMapCountryMouseInputHandler { OnCursorOnCountryTexture = CursorPictures.Country };
        var edges = new WorldMapCameraDragHandler();
        var controls = new MouseDetectUIInteractableElementsHandler { MouseTexture = CursorPictures.Control };
        var raycasters = new UIRaycastersManager();
        var camera = new GameWorldCamera();
        map.Camera.Camera.Add(camera);

        services.Add(new WorldMouseManager { Handlers = [countries] }).AsAll();
        services.Add(new WorldCameraManager { Handlers = [edges] }).AsAll();
        services.Add(camera).AsAll();
        services.Add(controls).AsAll();
        services.Add(cursors).AsAll();
        services.Add(raycasters).AsAll();
        services.Add<CountryMapInteractionValidator>().AsAll();
        services.Add<CountryMenus>();
        services.Add<CountryGuide>();
        services.Add<RaycastService>().AsAll();
        services.Add<RaycastObservable>().AsAll();
        return [cursors, countries, edges, controls, raycasters];
    }
}
