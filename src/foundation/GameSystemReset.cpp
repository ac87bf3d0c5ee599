// The end of a profile: three questions, then everything that was saved goes.
#include "foundation/GameControlAccess.h"
#include "foundation/GameScreen.h"
#include "foundation/GameSystem.h"
#include "liveops/AnalyticSystem.h"
#include "persistence/BackendRequest.h"
#include "persistence/GameSaveProfile.h"
#include "persistence/SaveController.h"
#include "screen/AlertPop.h"

namespace
{
struct Question
{
    const char* text; // key of title and message
    std::vector<std::string> buttons;
    std::vector<AlertPop::AnswerKind> kinds;
    int goesOn; // the button that leads to the next question
};
const std::vector<Question>& Questions()
{
    using enum AlertPop::AnswerKind;
    // The button that goes on changes its place, 0 then 1 then 0, so tapping the same spot again
    // and again ends at the second question.
    static const std::vector<Question> questions{
        {"AP_AskReset_1", {"AP_AskReset_Yes", "AP_No"}, {Loses, Leaves}, 0},
        {"AP_AskReset_2", {"AP_No", "AP_AskReset_Yes"}, {Leaves, Loses}, 1},
        // The answers look alike, so that only who reads them starts over.
        {"AP_AskReset_3", {"AP_AskReset_3_Correct", "AP_AskReset_3_Bad", "AP_AskReset_3_Cancel"}, {Loses, Loses, Leaves}, 0},
    };
    return questions;
}

constexpr const char* saveLock = "profile reset";
}

void GameSystem::ResetProfile(bool forced)
{
    // A forced reset skips the questions, and ConfirmedReset then skips the saving too.
    if (forced && s_instance)
        s_instance->ConfirmedReset(true);
    else if (s_instance)
        AskForReset(0);
}

// Shows one question, and its answer leads to the next: 0, 1, 2, then ConfirmedReset. Any other
// button ends the matter with nothing changed.
void GameSystem::AskForReset(size_t number)
{
    const Question& question = Questions()[number];
    // The key gets its endings below: AP_AskReset_1 gives AP_AskReset_1_Title and
    // AP_AskReset_1_Msg.
    const std::string text = question.text;
    // The harmless answer is the first button of the kind Leaves: 1, 0 and 2 for the three
    // questions. A new question needs such a button, or the index points behind the last one.
    AlertPop::Show({.id = "reset", .title = text + "_Title", .message = text + "_Msg", .buttons = question.buttons, .kinds = question.kinds,
        .harmless = static_cast<int>(std::ranges::find(question.kinds, AlertPop::AnswerKind::Leaves) - question.kinds.begin()),
        .onClose = [number](const std::string&, int button) {
            // Asked again when the answer comes, because the component may have gone while the
            // question stood.
            if (!s_instance || button != Questions()[number].goesOn)
                return;
            if (number + 1 < Questions().size())
                AskForReset(number + 1);
            else
                s_instance->ConfirmedReset(false);
        }});
}

void GameSystem::ConfirmedReset(bool forced)
{
    // Held until the end of whichever way is taken: SaveThenDelete gives it back when saving
    // fails, and ReportAndDelete with either answer of the backend.
    InputLock();
    // Raised before saving, so that the saved profile and the report both carry the new count.
    // SaveThenDelete lowers it again if nothing could be written.
    GameSave::SetResetCount(GameSave::ResetCount() + 1);
    // Nothing is saved from the loading screen, where somebody stays whose village can't be upgraded.
    const GameScreen* screen = ActiveGameControl();
    if (forced || (screen && screen->GameScene() == GameScenes::LOADING))
        ReportAndDelete();
    else
        StartRoutine(SaveThenDelete());
}

Routine GameSystem::SaveThenDelete()
{
    co_await SaveController::UntilSaved(false);
    if (!SaveController::ShouldSave())
        co_return ReportAndDelete();
    // What can't be written can't be deleted either.
    GameSave::SetResetCount(GameSave::ResetCount() - 1);
    InputUnlock();
    AlertPop::ShowAlert("deletingFailed", "AP_ResetFailed_Title", "AP_ResetFailed_Msg");
}

void GameSystem::ReportAndDelete()
{
    AnalyticSystem::ReportEvent("HFSG.GAME.RESET_GAME",
        {{"daysActiveLifetime", GameSave::DaysActiveLifetime()}, {"spendLifetime", static_cast<int>(std::nearbyint(GameSave::USDSpent()))},
            {"count", GameSave::ResetCount()}});
    // Locked before the request goes out, so that no ordinary save crosses with the deletion.
    SaveController::LockSave(saveLock);
    BackendRequest::Ask(*this, "DeleteVillageV2", Json(),
        [](const Json&) {
            InputUnlock();
            GameControlAccess::ResetGame();
        },
        [](BackendRequest::Failure failure) {
            InputUnlock();
            // Only a refusal gives saving back. After any other failure the lock stays, though the
            // player can use the game's input again.
            if (failure == BackendRequest::Failure::Refused)
                SaveController::UnlockSave(saveLock);
            BackendRequest::TellNotDeleted(failure, "AP_ResetFailed");
        },
        BackendRequest::deleting);
}
