#pragma once
#include "screen/MenuBase.h"

class Label;

// Shows a crafting element that was found: the thing itself flies from the island into the popup, and
// goes with it.
class NewCraftingElementMenu : public MenuBase
{
public:
    static constexpr const char* menuId = "NewCraftingElement";
    struct Parameters
    {
        Ref<SceneObject> thing; // that was found
        std::string resource;
        std::string sprite;
    };

    static void ShowResource(SceneObject* resourceGO, const std::string& resourceID, const std::string& resourceSprite);
    static bool CheckOpen() { return s_instance && s_instance->Open(); }

    void Showing(const MenuParameters& parameters) override;
    void Hiding(bool stillQueued) override;
    static std::span<const Field> Fields();

protected:
    void OnAwake() override { s_instance = this; }

private:
    void Setup();
    void PrepareSprite();
    Routine BringGOToUI();

    static inline Ref<NewCraftingElementMenu> s_instance;
    Ref<SceneObject> elementHolder;
    Ref<Label> elementName;
    Ref<SceneObject> newElementGO;
    std::string id;
    std::string resSprite;
    RoutineHandle bringGOToUI;
};
