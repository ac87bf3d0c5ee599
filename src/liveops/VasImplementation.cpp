/*
 * Gathers the definitions of ad networks and campaigns and starts the ad system with them. One
 * routine does it all: it waits for the login, reads each list from a bundled asset or from the
 * server, adds the networks' keys and hands everything to VoskoAdSystem::Initialize. It is all or
 * nothing, as a list that can't be had ends the routine before that call.
 */
#include "liveops/VasImplementation.h"

#include "engine/assets/Assets.h"
#include "engine/core/SceneObject.h"
#include "engine/net/WebRequest.h"
#include "foundation/DebugTool.h"
#include "foundation/RandomController.h"
#include "foundation/Utils.h"
#include "liveops/VoskoAdSystem.h"
#include "persistence/BaseClientPlugin.h"
#include "screen/AlertPop.h"

REGISTER_COMPONENT(VasImplementation);

std::span<const Field> VasImplementation::Fields()
{
    static constexpr Field fields[] = {
        FIELD(VasImplementation, "base_url", baseUrl),
        FIELD(VasImplementation, "networkAsset", networkAsset),
        FIELD(VasImplementation, "campaignAsset", campaignAsset),
        FIELD(VasImplementation, "m_dontFetchCampaign", dontFetchCampaign),
    };
    return fields;
}

// The wait for login and downloads can span a change of scene, which would otherwise destroy the
// object and its routine.
void VasImplementation::Awake() { Object().SurviveSceneLoads(); }
void VasImplementation::Start() { StartRoutine(WaitToStart()); }

Routine VasImplementation::WaitToStart()
{
    while (!BaseClientPlugin::LoggedIn())
        co_await NextFrame();

    const struct
    {
        // An asset's name takes precedence; file is fetched below baseUrl only when asset is
        // empty. dontFetchCampaign therefore rules out the download alone: a named campaignAsset
        // is still read.
        std::string asset, file;
        bool isWanted;
    } sources[] = {{networkAsset, "/AdNetworkDefinitions.txt", true}, {campaignAsset, "/AdCampaignDefinitions.txt", !dontFetchCampaign || !campaignAsset.empty()}};
    // Both begin as empty lists, so a source that isn't wanted counts as one without entries and
    // doesn't stop the start.
    Json lists[2] = {Json::List(), Json::List()};
    for (size_t i = 0; i < 2; ++i)
    {
        if (!sources[i].isWanted)
            continue;
        if (!sources[i].asset.empty())
        {
            lists[i] = Json::TryParse(Assets::Read(sources[i].asset).value_or(""));
        }
        else
        {
            // Limits and rewards are in there: nobody on the way may change them.
            if (!baseUrl.starts_with("https://"))
                co_return;
            // The random number makes the address differ from one request to the next, so that a
            // cache on the way doesn't answer with an old list.
            const auto request = WebRequest::Get(fmt::format("{}{}?t={}", baseUrl, sources[i].file, RandomController::GetInt(1 << 30)));
            while (!request->IsDone())
                co_await NextFrame();
            if (!request->Error().empty())
            {
                AlertPop::ShowAlert("vasLoad", "AP_VAS_CantGetAsset_Title", Utils::Localize("AP_VAS_CantGetAsset_Msg", {request->Error()}));
                co_return;
            }
            lists[i] = Json::TryParse(request->Body());
        }
        // Holds for assets and downloads alike. A failed download is shown to the player, but
        // content of the wrong shape is only logged.
        if (!lists[i].IsList())
        {
            DebugTool::LogError("The ad system doesn't start: {} is no list", sources[i].asset + sources[i].file);
            co_return;
        }
    }

    VoskoAdSystem::Definitions definitions;
    for (const Json& network : lists[0].Items())
        definitions.networks.push_back(FromJson<AdNetworkDefinition>(network));
    for (const Json& campaign : lists[1].Items())
        definitions.campaigns.push_back(std::make_shared<AdCampaignDefinition>(FromJson<AdCampaignDefinition>(campaign)));
    // The networks' keys come with a build that has some.
    const Json secrets = Json::TryParse(Assets::Read("GameConfig/adsecrets.json").value_or(""));
    for (const auto& [id, arguments] : secrets.Members())
    {
        // The reference stays valid because nothing is added to secrets until this entry is
        // filled.
        AdNetworkSecretsDefinition& secret = definitions.secrets.emplace_back(AdNetworkSecretsDefinition{.id = id});
        for (const auto& [key, value] : arguments.Members())
            secret.arguments[key] = value.AsText();
    }
    VoskoAdSystem::Initialize(definitions);
    // Reached only after a full start. After an early co_return the object stays, but the routine
    // doesn't run again, as only Start launches it.
    Object().Destroy();
}
