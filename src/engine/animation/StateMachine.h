#pragma once
#include "engine/animation/AnimationBinding.h"

#include <map>

// Plays the named states of a machine from `content/animators`: parameters that code sets lead from
// state to state, and the states' clips write members of components or call operations. It runs
// without a window as well, so code may wait for a state. See StateMachineData.h for the files' form.
class StateMachine final : public Component
{
public:
    float speed = 1;
    bool mirrored = false; // what moves or turns objects does so the other way round

    void SetBool(std::string_view parameter, bool value) { Set(parameter, value ? 1.0f : 0.0f); }
    void SetInt(std::string_view parameter, int value) { Set(parameter, static_cast<float>(value)); }
    void SetFloat(std::string_view parameter, float value) { Set(parameter, value); }
    // Stays set until a transition uses it up.
    void SetTrigger(std::string_view parameter) { Set(parameter, 1); }
    void ResetTrigger(std::string_view parameter) { Set(parameter, 0); }
    bool GetBool(std::string_view parameter) const { return Get(parameter) != 0; }
    int GetInt(std::string_view parameter) const { return static_cast<int>(Get(parameter)); }
    float GetFloat(std::string_view parameter) const { return Get(parameter); }

    // Empty while the machine has never been active. "Base Layer.Idle" and "Idle" name the same state.
    const std::string& StateName(int layer = 0) const;
    bool IsInState(std::string_view state, int layer = 0) const;
    // Without a layer: in the first one that has the state.
    void Play(std::string_view state, int layer = -1, float time = 0);
    int LayerCount() const;
    int LayerIndex(std::string_view name) const; // -1 when there is none
    void SetLayerWeight(int layer, float weight);

    // True from the moment the object is first active. Turning the object off sets all parameters and
    // layers back to their beginning.
    bool IsInitialized() const { return m_data != nullptr; }
    const std::string& Machine() const { return m_machine; }
    // Another machine takes over; parameters of the same name keep their values.
    void SetMachine(std::string name);
    // Goes on by that time at once.
    void Advance(float seconds);

    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;
    void Update() override;
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

private:
    struct Layer
    {
        int state = -1;
        float time = 0;
        float weight = 1;
        std::vector<AnimationBinding> bindings; // of the state's tracks
    };
    void Set(std::string_view parameter, float value);
    float Get(std::string_view parameter) const;
    void Load();
    void Begin();
    void Enter(int layer, int state, float time);
    const AnimationTransition* DueTransition(int layer) const;
    void Step(int layer, float seconds);
    void RunCalls(const AnimationState& state, float from, float to);

    std::string m_machine;
    std::shared_ptr<const StateMachineData> m_data;
    std::map<std::string, float, std::less<>> m_parameters; // those that were set
    std::vector<Layer> m_layers;
};
