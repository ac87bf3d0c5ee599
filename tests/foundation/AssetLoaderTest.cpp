/*
 * Checks that AssetLoader lends an asset per holder and keeps it alive until the last loan is
 * over. A weak pointer watches the text, so the test itself never keeps it. Mounting the content,
 * adding the loader and raising OnDefinitionLoaded come before the first request.
 */
#include "engine/assets/Assets.h"
#include "engine/core/SceneObject.h"
#include "foundation/AssetLoader.h"
#include "foundation/events/LoadEvents.h"
#include "foundation/events/SceneEvents.h"
#include "TemporaryFolder.h"

namespace
{
struct Holder : Component
{
};
}

TEST(AssetLoader, LendsUntilTheLastHolderIsGone)
{
    TemporaryFolder content;
    content.Write("notes/hut.txt", "a hut");
    Assets::Mount(content.path);
    SceneObject::Create("AssetLoader").Add<AssetLoader>();
    EventManager::Load::OnDefinitionLoaded();
    Holder& holder = SceneObject::Create("holder").Add<Holder>();
    Holder& other = SceneObject::Create("other").Add<Holder>();

    const auto ask = [](const Component* who) { return AssetLoader::GetAsset<TextAsset>("notes/hut", who); };
    // Two requests by one holder count as two loans, so it takes two returns until the text is
    // gone.
    std::weak_ptr<const TextAsset> hut = ask(&holder);
    ASSERT_FALSE(hut.expired());
    EXPECT_EQ(ask(&holder)->text, "a hut");
    AssetLoader::ReturnAsset(&holder);
    EXPECT_FALSE(hut.expired()) << "it was asked for twice";
    AssetLoader::ReturnAsset(&holder);
    EXPECT_TRUE(hut.expired());

    hut = ask(&other);
    EXPECT_EQ((AssetLoader::GetAsset<Sprite>("notes/hut", &holder)), nullptr) << "a text is no picture";
    // The loan of the other holder must survive this return.
    AssetLoader::ReturnAsset(&holder);
    other.Object().Destroy();
    EXPECT_FALSE(hut.expired());
    // Destroying the holder alone releases nothing, as the line above shows; the scene change
    // does.
    EventManager::System::OnSceneChanged(GameScenes::MENU, GameScenes::GAME);
    EXPECT_TRUE(hut.expired()) << "who was destroyed holds nothing any more";
    Assets::Clear();
}
