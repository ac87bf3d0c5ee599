#pragma once
#include <span>
#include <string>
#include <string_view>
#include <vector>

class InteractiveObject;
class Villager;

// Reads a description of villagers and objects as designers write it: clauses separated by ";", each of
// which adds to the selection, or takes away from it after "BUT".
//
//     ALL-VILLAGERS;BUT;VILLAGER         everybody except the one who acts
//     ADULT-ANY-FEMALE;SUBJECT           a woman, whom the event's texts then name
//     TRAINEE-healing-&UP-ALIVE-ALL      all the living who know something of healing
//     farm                               the object of this name
class TargetSelection
{
public:
    explicit TargetSelection(Villager* acting) : m_acting(acting) {}
    void Read(std::string_view text);

    const std::vector<InteractiveObject*>& Result() const { return m_result; }
    InteractiveObject* Subject() const { return m_subject; } // none unless the text marks one

    // Whether a clause is in the words of the selection; any other is the name of an object.
    static bool IsWord(std::string_view clause);

private:
    struct Keyword;
    static std::span<const Keyword> Keywords();
    bool ReadGroup(const std::vector<std::string>& parts);
    void ReadKeyword(const std::string& word);
    void Take(InteractiveObject* object);
    void TakeAll(const std::vector<InteractiveObject*>& objects);
    void TakeOneOf(const std::vector<InteractiveObject*>& objects);
    void TakeHalfOfTheVillage();
    void TakeRandomVillager();
    void TakeRandomObject();
    void TakeEverything();

    Villager* m_acting;
    std::vector<InteractiveObject*> m_result;
    InteractiveObject* m_subject = nullptr;
    bool m_subjectPending = false; // the next object becomes the subject
    bool m_excluding = false;      // the next selection takes away
};
