#pragma once
#include "engine/core/Component.h"
#include "persistence/SaveValue.h"

// Something done that the backend rewards: a day's crate, a collection, the answer to a story.
struct Deed
{
    std::string kind;               // says what follows once it is settled
    std::string name;               // no other deed has it: it tells the round, the year or the moment
    std::vector<std::string> gives; // the player gets these items
    std::vector<std::string> takes; // and has used up these
    std::string opens;              // or a code or sale, in the words of a link; the backend knows what it brings
    std::string village;            // where it was done

    static std::span<const Field> Fields();
};

// What the backend still owes to the player. A deed is written down together with what the village saves about it, only
// then asked for by its name, and asked for again until there is an answer: after a refusal, a lost answer, the end of
// the program. The backend settles each name once.
class Deeds : public Component
{
public:
    static void Owe(Deed deed);
    // A name for what may be done again some day.
    static std::string Dated(const std::string& what);
    static constexpr std::string_view sale = "salestart^"; // and its id: what opens it
    static constexpr std::string_view message = "message"; // the kind of what the makers send: its codes are used up for good
    // So many of the player's items are spent, though the backend may still count them.
    static int Spent(const std::string& item);
    static std::vector<Deed> Owed();

    // For the file that owes deeds of this kind: the program may have ended meanwhile, so no closure waits.
    using Settled = void (*)(const Deed& deed);
    static bool WhenSettled(std::string_view kind, Settled settled);

    void Awake() override;

private:
    void HandleGameFirstLoad(SaveData& data);
    void Write() const;
    Routine Settle();
    void Ask(const Deed& deed);
    void End(const std::string& name);

    static inline Ref<Deeds> s_instance;
    std::vector<Deed> m_owed;
    RoutineHandle m_settling;
};
