/*
 * Times a load of making and searching texts and hands the milliseconds to a callback. Code and
 * the test scene have an entry each, and both end in the same routine. Its handle, kept in the
 * shared instance, allows one test at a time.
 */
#include "foundation/HQDetect.h"

#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/text/PlainText.h"
#include "engine/ui/TextField.h"
#include "foundation/RandomController.h"

#include <chrono>

REGISTER_COMPONENT(HQDetect);

std::span<const Field> HQDetect::Fields()
{
    static constexpr Field fields[] = {
        FIELD(HQDetect, "output", m_output),
        FIELD(HQDetect, "strainInput", m_strainInput),
    };
    return fields;
}

std::span<const Operation> HQDetect::Operations()
{
    static constexpr Operation operations[] = {OPERATION(HQDetect, StartSceneTest)};
    return operations;
}

void HQDetect::StartTest(int strain, Result result)
{
    if (s_instance && !s_instance->m_running.IsRunning())
        s_instance->m_running = s_instance->StartRoutine(s_instance->Strain(strain, std::move(result)));
}

void HQDetect::StartSceneTest()
{
    // Input that isn't a whole number starts nothing.
    if (const auto strain = m_strainInput ? ParseWhole(m_strainInput->Text()) : std::nullopt)
        StartTest(*strain, {});
}

Routine HQDetect::Strain(int strain, Result result)
{
    std::vector<std::string> texts;
    for (int i = 0; i < strain; ++i)
        texts.push_back(RandomController::GetString(strain));
    // The texts are made before this wait and the clock starts after it, so preparing them isn't
    // measured.
    co_await NextFrame();

    // Real time, also when the game runs on the manual clock: the device is measured, not the game.
    const auto start = std::chrono::steady_clock::now();
    size_t found = 0;
    // The strain counts both the texts and, squared, the searches: 100 gives 10,000 searches
    // through up to 100 texts each. Small steps in strain therefore cost much time.
    for (int i = 0; i < strain * strain; ++i)
        found += std::find(texts.begin(), texts.end(), RandomController::GetString(strain)) != texts.end();
    const std::chrono::duration<double, std::milli> passed = std::chrono::steady_clock::now() - start;
    if (m_output)
        Log::Info("Test finished, {} found again, Time: {}ms", found, passed.count());
    // The test scene passes an empty function, and calling that would throw.
    if (result)
        result(passed.count());
}
