#pragma once
#include <memory>
#include <string>
#include <vector>

struct CraftingCombinationDefinition;
struct CraftingProgress;

// How pressing a mixing table's button ended.
struct MixOutcome
{
    enum class End
    {
        Nothing,
        Started,
        Made,
        TooFew, // there are less of them than the bowls hold
        NotNow, // an affliction has other plans for them
        BadCombination,
        Accident,
        BadLevel,
        BadChapter
    };
    End end = End::Nothing;
    std::vector<std::string> items; // that lay in the bowls
    bool wasSpared = false;         // refused before anything was used up
    bool mayBeShortened = false;    // by the wheel
    // Of what was made:
    std::string result;
    int count = 0;
    bool isNew = false;
    float time = 0; // seconds that it took
    bool hasLavastone = false;
};

// A pair of bowls in the crafting hut, and the job made of what lies in them. These are the rules only: the village's
// record holds everything, and whoever shows a table asks here. Jobs go by the village's clock, so they go on while
// the game is closed; what is done waits until somebody takes it out.
class MixingTable
{
public:
    static constexpr int count = 3;

    // Of the tables that cost lavastones.
    static int BoughtCount();
    // What lies in bowls that aren't being mixed yet is still in the store, but spoken for.
    static int Reserved(const std::string& item);
    static int Available(const std::string& item);
    // Bowls that hold it, also those that are being mixed.
    static int InBowls(const std::string& item);

    explicit MixingTable(int id) : m_id(id) {}
    int Id() const { return m_id; }

    bool IsBought() const; // the first one is there from the start
    std::string BoughtFlag() const;

    std::vector<std::string> Items() const;
    bool TakesItem() const;
    void Add(const std::string& item);
    void TakeOut(size_t bowl); // the other one's item moves to the left
    void TakeOutAll();

    bool IsStarted() const;
    bool IsDone() const;
    float SecondsLeft() const;
    float Duration() const;
    float Progress() const; // 0 to 1
    int RushPrice() const;  // lavastones

    // Mixes what lies in both bowls, which is used up by it.
    MixOutcome Start();
    // Ends the job at once.
    void Rush();
    void Shorten(float share);
    // Empties the table of a job that is done.
    MixOutcome Finish();

private:
    std::shared_ptr<CraftingProgress> Job() const;
    void SetItems(const std::vector<std::string>& items);
    void Gain(const CraftingCombinationDefinition& recipe, bool wasRushed, MixOutcome& outcome) const;

    int m_id;
};
