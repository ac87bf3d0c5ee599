#pragma once
#include "engine/data/Field.h"
#include "foundation/ClockTime.h"
#include "data/SkillSet.h"
#include "data/VillagerGender.h"
#include "data/VillagerLikes.h"

// A villager as it is stored: everything lasting about it lives here.
struct VillagerSave
{
    int listIndex = -1;
    int id = -1;       // the lowest number that no stored villager uses
    int uniqueId = -1; // never used again in this village
    std::string necklace;
    std::string necklaceSkin;
    std::string headSkin;
    std::string torsoSkin;
    std::string hatSkin;
    std::string hairSkin;
    std::string originalHair; // the looks from birth, kept while clothes change the present ones
    std::string originalHead;
    std::string originalHat;
    std::string originalTorso;
    std::string originalLeg;
    int audioTone = 0;
    std::string legSkin;
    VillagerGender gender = VillagerGender::none;
    SkillSet skills;
    int health = 100;
    bool disease = false;
    bool chief = false;
    bool enlighted = false;
    std::string predisposed;
    std::string name; // first name, a space, last name
    std::vector<VillagerLikes> likes;
    std::vector<VillagerLikes> dislikes;
    bool autoBreed = false;
    std::string causeOfDeath;
    std::string causeOfSickness;
    int sourceId = -1;
    int reincarnation = 0;
    VillageTime lastProcessed; // village time up to which it was simulated
    VillageTime birthDay;
    VillageTime deathDay;
    // Each level of healing adds so many years of life. People of older villages keep what they were promised.
    int yearsByHealing = 8;
    int twins = 0; // babies carried
    VillageTime impregnated;
    SkillType fatherSkill = SkillType::none;
    int fatherSkillValue = 0;
    std::string fatherLastName;
    bool isPregnant = false;

    static std::span<const Field> Fields();
    int Key() const { return id; }

    static std::shared_ptr<VillagerSave> Newborn(const std::string& name, SkillType skill, int skillAmount, VillagerGender gender, float age);
    static std::shared_ptr<VillagerSave> TwinOf(const VillagerSave& sibling);
    struct Looks
    {
        std::string necklace, head, torso, leg, hat, hair;
    };
    // Gets its ids when it joins the village.
    static std::shared_ptr<VillagerSave> Reincarnated(const std::string& name, const SkillSet& skills, VillagerGender gender, const Looks& looks, float age);
    void SetNewLikesAndDislikes();
    void BeginLife(float age); // in the village, today

    std::string firstName() const;
    std::string lastName() const;
    // The village's time for this villager: of the dead their last day, and while time away is simulated
    // the moment up to which it has lived.
    VillageTime today() const;
    // In game years, today and when it was last simulated; 0 without a birth day.
    float preciseAge() const;
    float preciseLastAge() const;
    int age() const { return static_cast<int>(preciseAge()); }
    int lastAge() const { return static_cast<int>(preciseLastAge()); }
};
