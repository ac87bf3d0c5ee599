#include "engine/input/Input.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "liveops/AdPop.h"
#include "screen/AlertPop.h"
#include "screen/MenuController.h"
#include "store/PriceButton.h"

namespace
{
bool IsInFront(const Button& button)
{
    const Canvas* canvas = Canvas::Of(button.Object());
    const LayoutRect* place = LayoutRect::On(button.Object());
    if (!canvas || !place)
        return false;
    const auto hits = InterfaceEvents::HitsAt(canvas->ViewCamera().WorldToScreen(place->WorldBounds().Centre()));
    return !hits.empty() && hits.front().object->IsBelow(button.Object());
}

bool IsCross(const Button& button)
{
    const Image* picture = button.Object().Get<Image>();
    return picture && picture->SpriteName() == "ui_close";
}

// Help and arrows only have a picture.
bool HasWords(const Button& button)
{
    return std::ranges::any_of(button.Object().GetAllInChildren<Label>(false), [](const Label* label) { return !label->Text().empty(); });
}

bool HasPrice(const Button& button)
{
    const auto isCoin = [](const Image* image) { return image->SpriteName().starts_with("Icons-Icon_"); };
    return button.Object().Get<PriceButton>() || std::ranges::any_of(button.Object().GetAllInChildren<Image>(false), isCoin);
}

// None when there is a choice.
Button* OnlyButtonOf(const MenuBase& menu)
{
    std::vector<Button*> buttons = menu.Object().GetAllInChildren<Button>(false);
    std::erase_if(buttons, [](const Button* button) { return !button->IsActiveAndEnabled() || IsCross(*button) || !IsInFront(*button); });
    // A window that can be clicked anywhere counts as the button that stands in it.
    std::erase_if(buttons, [all = buttons](const Button* button) {
        return std::ranges::any_of(all, [button](const Button* other) { return other != button && other->Object().IsBelow(button->Object()); });
    });
    return buttons.size() == 1 && HasWords(*buttons.front()) && !HasPrice(*buttons.front()) ? buttons.front() : nullptr;
}
}

// Enter presses the only button of the menu that shows, but never buys. Whoever else has a use for the key takes it before.
class EnterKey final : public Component
{
public:
    void LateUpdate() override
    {
        const MenuBase* menu = Input::WentDown(Key::Enter) ? MenuController::Current() : nullptr;
        if (!menu || MenuController::IsAnimating() || AlertPop::IsShowing() || AdPop::IsShowing())
            return;
        if (Button* button = OnlyButtonOf(*menu))
            button->Click();
    }
};
REGISTER_COMPONENT(EnterKey);
