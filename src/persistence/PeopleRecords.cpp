/*
 * Turns a villager's record into a gravestone and lists what is stored of graves and of
 * reincarnations. Of copies the values, so the grave no longer needs the villager's record, and
 * Age works from the two copied dates.
 */
#include "persistence/PeopleRecords.h"

#include "data/GameSettings.h"
#include "persistence/GameSaveVillagers.h"
#include "persistence/VillagerSave.h"

std::span<const Field> TombStoneSave::Fields()
{
    // A value added to the grave needs a row here to be stored and, if it comes from the villager,
    // a line in Of to be filled.
    static constexpr Field fields[] = {
        FIELD(TombStoneSave, "id", id),
        FIELD(TombStoneSave, "uniqueId", uniqueId),
        FIELD(TombStoneSave, "sourceId", sourceId),
        FIELD(TombStoneSave, "name", name),
        FIELD(TombStoneSave, "skills", skills),
        FIELD(TombStoneSave, "birthDate", birthDate),
        FIELD(TombStoneSave, "deathDate", deathDate),
        FIELD(TombStoneSave, "gender", gender),
        FIELD(TombStoneSave, "causeOfDeath", causeOfDeath),
        FIELD(TombStoneSave, "necklace", necklace),
        FIELD(TombStoneSave, "headSkin", headSkin),
        FIELD(TombStoneSave, "torsoSkin", torsoSkin),
        FIELD(TombStoneSave, "legSkin", legSkin),
        FIELD(TombStoneSave, "hatSkin", hatSkin),
        FIELD(TombStoneSave, "hairSkin", hairSkin),
        FIELD(TombStoneSave, "reincarnation", reincarnation),
        FIELD(TombStoneSave, "listIndex", listIndex),
    };
    return fields;
}

std::shared_ptr<TombStoneSave> TombStoneSave::Of(const VillagerSave& villager)
{
    auto grave = std::make_shared<TombStoneSave>();
    // The grave gets an id of its own, while uniqueId remains the villager's; the two are not
    // interchangeable.
    grave->id = GameSave::GetFreeTombStoneID();
    grave->uniqueId = villager.uniqueId;
    grave->sourceId = villager.sourceId;
    grave->name = villager.name;
    grave->skills = villager.skills;
    grave->birthDate = villager.birthDay;
    grave->deathDate = villager.deathDay;
    grave->gender = villager.gender;
    grave->causeOfDeath = villager.causeOfDeath;
    grave->necklace = villager.necklace;
    grave->headSkin = villager.headSkin;
    grave->torsoSkin = villager.torsoSkin;
    grave->legSkin = villager.legSkin;
    grave->hatSkin = villager.hatSkin;
    grave->hairSkin = villager.hairSkin;
    grave->reincarnation = villager.reincarnation;
    // listIndex keeps its default, and putting the grave into a collection is left to the caller.
    return grave;
}

float TombStoneSave::Age() const
{
    // With either date missing there is no span to measure.
    if (!birthDate.IsSet() || !deathDate.IsSet())
        return 0;
    // The factor is game years per second: at 0.001, a life of 30000 seconds gives an age of 30.
    return static_cast<float>((deathDate - birthDate).TotalSeconds()) * GameSettings::realSecondsToGameYear;
}

std::span<const Field> ReincarnationTracking::Fields()
{
    static constexpr Field fields[] = {
        FIELD(ReincarnationTracking, "listIndex", listIndex),
        FIELD(ReincarnationTracking, "id", id),
        FIELD(ReincarnationTracking, "reincarnationCount", reincarnationCount),
    };
    return fields;
}
