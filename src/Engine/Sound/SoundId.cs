namespace Engine.Sound;

/// <summary>The short sounds of the game. Each has the name of its file; the numbers up to 15 are fixed.</summary>
public enum SoundId
{
    /// <summary>Silence.</summary>
    None = 0,
    UI_MAP_ZOOM_INTRO = 1,
    ERROR_SFX = 2,
    TRADING_MISSION_COMPLETED_SFX = 3,
    SLIDER_ADJUST_SFX = 4,
    BANK_LIMIT_UPGRADE = 5,
    COUNTRY_REVEAL_SFX = 6,
    ACHIEVEMENT_SFX = 7,
    ARMY_HIRE_SOLDIER_SFX = 8,
    ARMY_HIRE_DRONE_SFX = 9,
    ARMY_HIRE_TANK_SFX = 10,
    EXPLOSIONS_SFX = 11,
    UI_PRIMARY_BUTTON_CLICK_SFX = 12,
    UI_SECONDARY_BUTTON_CLICK_SFX = 13,

    /// <summary>Plays until it is stopped.</summary>
    BATTLE_SCENE_SFX = 14,
    BUTTON_DENIED_SOUND = 15,
    HOVER_SFX = 16,
    OPEN_SCREEN_SFX = 17,
    CLOSE_SCREEN_SFX = 18,
    PURCHASE_SFX = 19,
    COIN_SFX = 20,
    NOTIFICATION_SFX = 21,
    SLOT_TICK_SFX = 22,
    SLOT_STOP_SFX = 23,
    SLOT_WIN_SFX = 24,
}
