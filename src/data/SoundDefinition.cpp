/*
 * Lists the members of a sound definition under the words that stand for them in data. The words
 * repeat the member names letter for letter, including their mixed capitals.
 */
#include "data/SoundDefinition.h"

std::span<const Field> SoundDefinition::Fields()
{
    // None of these has a sheet key, so SheetBlock would read nothing into them. A member added to
    // the struct needs a line here too, or code that goes through this table won't see it.
    // Defaults stay in the header, which matters for those that are not zero, such as WaitForLoad,
    // Collection and the volume and pitch ranges.
    static constexpr Field fields[] = {
        FIELD(SoundDefinition, "name", name),
        FIELD(SoundDefinition, "id", id),
        FIELD(SoundDefinition, "info", info),
        FIELD(SoundDefinition, "FilePath", FilePath),
        FIELD(SoundDefinition, "Music", Music),
        FIELD(SoundDefinition, "ForcePreLoad", ForcePreLoad),
        FIELD(SoundDefinition, "WaitForLoad", WaitForLoad),
        FIELD(SoundDefinition, "useWWW", useWWW),
        FIELD(SoundDefinition, "Collection", Collection),
        FIELD(SoundDefinition, "EffectCollection", EffectCollection),
        FIELD(SoundDefinition, "MinimumVolume", MinimumVolume),
        FIELD(SoundDefinition, "MaximumVolume", MaximumVolume),
        FIELD(SoundDefinition, "MinimumPitch", MinimumPitch),
        FIELD(SoundDefinition, "MaximumPitch", MaximumPitch),
        FIELD(SoundDefinition, "MinimumPan", MinimumPan),
        FIELD(SoundDefinition, "MaximumPan", MaximumPan),
        FIELD(SoundDefinition, "Priority", Priority),
        FIELD(SoundDefinition, "Loop", Loop),
        FIELD(SoundDefinition, "DropoffVolume", DropoffVolume),
        FIELD(SoundDefinition, "DropatVolume", DropatVolume),
        FIELD(SoundDefinition, "DropoffPitch", DropoffPitch),
        FIELD(SoundDefinition, "DropatPitch", DropatPitch),
        FIELD(SoundDefinition, "DropoffCutoff", DropoffCutoff),
        FIELD(SoundDefinition, "DropatCutoff", DropatCutoff),
        FIELD(SoundDefinition, "DropoffPanning", DropoffPanning),
        FIELD(SoundDefinition, "DropatPanning", DropatPanning),
    };
    return fields;
}
