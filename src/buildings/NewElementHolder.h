#pragma once
#include "buildings/MixingTable.h"
#include "screen/MenuWindow.h"

#include <deque>

class Image;
class Label;

// Presents what was made, one thing after the other.
class NewElementHolder : public MenuWindow
{
public:
    void Show(const MixOutcome& outcome) { m_queue.push_back(outcome); }

    void Update() override;
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations() { return MenuWindow::Operations(); }

private:
    void Present(const MixOutcome& outcome);

    std::deque<MixOutcome> m_queue;

    // Set in the template.
    Ref<Image> elementIcon;
    Ref<Label> elementName, elementMix, elementInfo;
    Ref<SceneObject> newElementHolder; // for the first one of its kind
};
