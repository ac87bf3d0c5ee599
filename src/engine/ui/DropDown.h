#pragma once
#include "engine/core/BoundCall.h"
#include "engine/core/Event.h"
#include "engine/ui/Selectable.h"

class Image;
class Label;

// Opens a list of options and shows the chosen one. The list is a copy of the template: an object with
// an item somewhere below it, which has a Toggle and a Label and perhaps an Image.
class DropDown : public Selectable, public IPointerClick, public ISubmit, public ICancel
{
public:
    struct Option
    {
        std::string text;
        std::string sprite;
        static std::span<const Field> Fields();
    };
    Ref<SceneObject> listTemplate;
    Ref<Label> caption;
    Ref<Image> captionImage;
    Event<int> Changed; // by code too
    std::vector<BoundCall> onChanged;

    const std::vector<Option>& Options() const { return m_options; }
    int Value() const { return m_value; }
    void SetValue(int value);

    void Show();
    void Hide();
    bool IsOpen() const { return m_list.Get() != nullptr; }

    void OnPointerClick(PointerEvent&) override { Show(); }
    void OnSubmit() override { Show(); }
    bool OnCancel() override;
    void Awake() override;
    void OnDisable() override;
    void OnFieldsWritten() override { Refresh(); }
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

protected:
    // A drop-down that keeps several choices answers these three in its own way.
    virtual bool IsChosen(int index) const { return index == m_value; }
    virtual void Pick(int index) { SetValue(index); }
    virtual void Refresh(); // of the caption

private:
    void Fill(SceneObject& list);
    void Fit(SceneObject& list) const;
    void MakeBlocker(const SceneObject& list);

    std::vector<Option> m_options;
    int m_value = 0;
    Ref<SceneObject> m_list;
    Ref<SceneObject> m_blocker;
};
