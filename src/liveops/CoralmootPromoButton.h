#pragma once
#include "engine/core/Component.h"

// Reminds of another game of the makers, for who has declined a message about it: on the first day and on the
// fourth. Its page comes with the message, or from "links.json"; without one nothing shows. Whoever follows it doesn't
// see it again.
class CoralmootPromoButton : public Component
{
public:
    static void Display(const std::string& page = "");
    static void OpenPromoUrl(const std::string& link);

    void Awake() override;
    void SelectButton();
    static bool CanDisplay();
    static std::span<const Operation> Operations();

private:
    void HandleGameLoaded();

    static inline Ref<CoralmootPromoButton> s_instance;
};
