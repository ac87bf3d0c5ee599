/*
 * Turns the game's enumerations into text and back. GameState and GameScenes go through the name
 * tables kept here, which NameIn and ValueIn search in opposite directions; the other types rely
 * on NameOf and EnumFromName. A GameState can carry several flags at once, so SplitFlags takes it
 * apart and ToStringNames joins the names. A value without a name becomes "unknown", and a text
 * without a value is logged and becomes a fallback.
 */
#include "data/EnumConvert.h"

#include "foundation/DebugTool.h"

namespace
{
using StateName = std::pair<GameState, std::string_view>;
// In the order in which several flags are listed; Normal comes last.
constexpr StateName stateNames[] = {{GameState::Cutscene, "Cutscene"}, {GameState::Invalid, "Invalid"}, {GameState::Menu, "Menu"},
    {GameState::NoVillagers, "NoVillagers"}, {GameState::Presentation, "Presentation"}, {GameState::Simulating, "Simulating"},
    {GameState::SimulatingAway, "SimulatingAway"}, {GameState::Tutorial, "Tutorial"}, {GameState::NewVillage, "NewVillage"},
    {GameState::NoAdults, "NoAdults"}, {GameState::AllMale, "AllMale"}, {GameState::AllFemale, "AllFemale"},
    {GameState::CantBreed, "CantBreed"}, {GameState::Normal, "Normal"}};

constexpr std::pair<GameScenes, std::string_view> sceneNames[] = {{GameScenes::NONE, "NONE"}, {GameScenes::LOADING, "LOADING"},
    {GameScenes::MENU, "MENU"}, {GameScenes::MAP, "MAP"}, {GameScenes::GAME, "GAME"}};

// Compares whole values, so a GameState that combines flags gives "unknown" unless the table lists
// that very value.
template <class E>
std::string NameIn(const auto& table, E value)
{
    for (const auto& [entry, name] : table)
        if (entry == value)
            return std::string(name);
    return "unknown";
}

template <class E>
std::string NameOrUnknown(E value)
{
    const std::string_view name = NameOf(value);
    return name.empty() ? "unknown" : std::string(name);
}

// Case counts: "Menu" is found, "menu" is logged and gives the fallback. The texts "Invalid" and
// "NONE" return the same values as a failure does, but without a log entry.
template <class E>
E ValueIn(const auto& table, std::string_view text, E fallback, std::string_view what)
{
    for (const auto& [entry, name] : table)
        if (name == text)
            return entry;
    DebugTool::LogError("Couldn't parse for {}!\n{}", what, text);
    return fallback;
}
}

std::string EnumConvert::ToStringName(GameState state) { return NameIn(stateNames, state); }

std::vector<GameState> EnumConvert::SplitFlags(GameState state)
{
    std::vector<GameState> flags;
    // Normal has to stay last in the table: flags.empty() then means that no other flag matched.
    // The result so holds at least one flag.
    for (const auto& [flag, name] : stateNames)
        if (HasAny(state, flag) || (flag == GameState::Normal && flags.empty()))
            flags.push_back(flag);
    return flags;
}

std::string EnumConvert::ToStringNames(GameState state)
{
    // A state with Tutorial and Menu gives "Menu,Tutorial", in the table's order and without
    // spaces.
    std::string names;
    for (const GameState flag : SplitFlags(state))
        names += (names.empty() ? "" : ",") + ToStringName(flag);
    return names;
}

std::string EnumConvert::ToStringName(GameScenes scene) { return NameIn(sceneNames, scene); }
std::string EnumConvert::ToStringName(SkillType skill) { return NameOrUnknown(skill); }
std::string EnumConvert::ToStringName(VillagerLikes likes) { return NameOrUnknown(likes); }
std::string EnumConvert::ToStringName(VillagerGender gender) { return NameOrUnknown(gender); }

std::string EnumConvert::NameForVillager(SkillType skill)
{
    // Indexed by the number of the skill, so the order must follow SkillType: 1 gives "farmer".
    static constexpr std::string_view jobs[] = {"none", "farmer", "breeder", "scientist", "builder", "healer", "gatherer"};
    // A negative number turns into a huge size_t, so one comparison covers both ends.
    const auto index = static_cast<size_t>(skill);
    return std::string(index < std::size(jobs) ? jobs[index] : "unknown");
}

GameState EnumConvert::ToGameState(std::string_view text) { return ValueIn(stateNames, text, GameState::Invalid, "game state"); }
GameScenes EnumConvert::ToGameScenes(std::string_view text) { return ValueIn(sceneNames, text, GameScenes::NONE, "game scenes"); }

SkillType EnumConvert::ToSkillType(std::string_view text)
{
    if (const auto skill = EnumFromName<SkillType>(text))
        return *skill;
    DebugTool::LogError("Couldn't parse for skill type!\n{}", text);
    return SkillType::none;
}

VillagerGender EnumConvert::ToGenderType(std::string_view text)
{
    if (const auto gender = EnumFromName<VillagerGender>(text))
        return *gender;
    DebugTool::LogError("Couldn't parse for gender type!\n{}", text);
    return VillagerGender::none;
}

SkillType EnumConvert::SkillFromName(std::string_view name)
{
    const SkillType skill = EnumFromName<SkillType>(name).value_or(SkillType::none);
    // Tests the value and not the parsing, so a text that itself names none is logged too;
    // ToSkillType lets that one pass.
    if (skill == SkillType::none)
        DebugTool::LogError("<color=red>\"{}\" is not a valid skillset!</color>", name);
    return skill;
}
