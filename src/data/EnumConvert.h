#pragma once
#include "data/SkillType.h"
#include "data/VillagerGender.h"
#include "data/VillagerLikes.h"
#include "foundation/GameScenes.h"
#include "foundation/GameState.h"

#include <string>
#include <vector>

// Enumerations as designers and panels write them. Texts must match exactly; any other text gives the
// fallback and an error in the developers' log.
class EnumConvert
{
public:
    static std::string ToStringName(GameState state); // one flag
    static std::string ToStringNames(GameState state);
    static std::vector<GameState> SplitFlags(GameState state);
    static std::string ToStringName(GameScenes scene);
    static std::string ToStringName(SkillType skill);
    static std::string NameForVillager(SkillType skill); // the job: "farmer"
    static std::string ToStringName(VillagerLikes likes);
    static std::string ToStringName(VillagerGender gender);

    static GameState ToGameState(std::string_view text);
    static GameScenes ToGameScenes(std::string_view text);
    static SkillType ToSkillType(std::string_view text);
    static VillagerGender ToGenderType(std::string_view text);

    // For look-ups by a skill's name in records.
    static SkillType SkillFromName(std::string_view name);
};
