#pragma once

// What a request to the backend is for. The numbers stand in reports and in what players tell us.
enum class RequestKind : int
{
    None = 0,
    SocialLogin = 1,
    DeviceLogin = 2,
    LinkSocial = 3,
    UnlinkSocial = 4,
    TitleData = 5,
    Catalogue = 6,
    UserData = 7,
    Currencies = 8,
    CurrenciesAndInventory = 9,
    SavePrivateData = 12,
    SavePublicData = 13,
    SaveStatistics = 14,
    Leaderboard = 15,
    ServerScript = 16,
    ServerTime = 18,
    StoreListing = 19,
    ListedPlayer = 20,
    OwnPlace = 21, // on a leaderboard; also the player's name there
};
