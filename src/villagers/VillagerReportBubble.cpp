// Which of the reports the panel's bubble shows, and for how long the others are kept.
#include "engine/animation/StateMachine.h"
#include "engine/ui/Label.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/events/VillagerEvents.h"
#include "foundation/GameSystem.h"
#include "persistence/GameSaveSummary.h"
#include "screen/MenuController.h"
#include "villagers/Celebration.h"
#include "villagers/PeopleAtWork.h"
#include "villagers/VillagerSelectionAndReportController.h"

#include <algorithm>

// News can be read before somebody's next thought comes up, unless the player holds that somebody in the air.
bool VillagerSelectionAndReportController::IsNewsBeingRead() const
{
    if (!m_currentStatus || m_currentStatus->id != Celebration::reportId || IsDragged(m_selectedVillager.Get()))
        return false;
    constexpr double readingTime = 5; // seconds
    const VillageTime started = m_currentStatus->started;
    return !started.IsSet() || (GameSystem::GetVillageDateTime() - started).TotalSeconds() < readingTime;
}

void VillagerSelectionAndReportController::HandleStatusReport(const StatusReport& status)
{
    if (!status.important && !status.message.empty() && IsNewsBeingRead())
        return;
    if (status.message.empty())
        GameSave::StatusReports().RemoveObjectByKey(status.id);
    else
    {
        const auto report = std::make_shared<StatusReport>(status);
        UpdateCurrentText = true;
        m_lastUpdateCurrentText = false;
        GameSave::StatusReports().SetObject(report);
        if (report->id == Celebration::reportId && MenuController::IsShowing())
            m_coveredNews = report;
        SetCurrentStatus(report);
    }
    // Puts another one in its place at once when it doesn't concern who is selected.
    SetCurrentStatus(nullptr);
}

void VillagerSelectionAndReportController::SetCurrentStatus(Report status)
{
    if (MenuController::IsShowing() && messageAnimator)
        return CloseBubble();
    if (status && status->message.empty())
    {
        GameSave::StatusReports().RemoveObjectByKey(status->id);
        status = nullptr;
    }
    if (!status && GameSave::StatusReports().Count() > 0)
    {
        status = NextReport();
        if (status && status == m_currentStatus)
            return;
        m_currentStatus = status;
    }
    // The old words stay while the bubble fades.
    if (!status)
        return CloseBubble();
    m_currentStatus = status;
    if (!messageAnimator || !messageAnimator->IsInitialized())
        return;
    if (messageAnimator->GetBool("Open"))
        messageAnimator->SetTrigger("Reopen");
    else
        messageAnimator->SetBool("Open", true);
}

VillagerSelectionAndReportController::Report VillagerSelectionAndReportController::NextReport()
{
    const std::vector<Report> reports = GameSave::StatusReports().GetObjects();
    Report next;
    for (const Report& report : reports)
        if (report->message.empty())
            GameSave::StatusReports().RemoveObjectByKey(report->id);
        // Nobody's reports count while nobody is selected. Of several that nobody has read yet, the last one.
        else if ((report->important || report->reporter == m_selectedVillager) && (!next || report->started <= next->started))
            next = report;
    return next;
}

void VillagerSelectionAndReportController::CloseBubble()
{
    if (messageAnimator && messageAnimator->IsInitialized())
        messageAnimator->SetBool("Open", false);
}

void VillagerSelectionAndReportController::HandleMenuOpened(MenuBase*, const MenuParameters&)
{
    if (IsNewsBeingRead())
        m_coveredNews = m_currentStatus;
    CloseBubble();
}

// What nobody could read because of a menu is told once that is gone.
void VillagerSelectionAndReportController::TellCoveredNews()
{
    if (!m_coveredNews || MenuController::IsShowing())
        return;
    GameSave::StatusReports().SetObject(m_coveredNews);
    SetCurrentStatus(std::exchange(m_coveredNews, nullptr));
    m_lastUpdateCurrentText = false; // the bubble may still hold the words before
}

void VillagerSelectionAndReportController::CloseMessage()
{
    if (s_instance)
        s_instance->HandleCloseMessage();
}

std::string VillagerSelectionAndReportController::Said()
{
    const bool isOpen = s_instance && s_instance->messageAnimator && s_instance->messageAnimator->GetBool("Open");
    return isOpen && s_instance->m_currentStatus ? s_instance->m_currentStatus->GetMessage() : "";
}

void VillagerSelectionAndReportController::HandleCloseMessage()
{
    if (m_currentStatus)
        GameSave::StatusReports().RemoveObjectByKey(m_currentStatus->id);
    SetCurrentStatus(nullptr);
}

// A tap on a thought selects who thinks it.
void VillagerSelectionAndReportController::HandleVillagerMessage()
{
    if (m_currentStatus && m_currentStatus->reporter)
        EventManager::Game::OnVillagerSelected(m_currentStatus->reporter.Get());
}

void VillagerSelectionAndReportController::UpdateReports()
{
    TellCoveredNews();
    if (UpdateCurrentText != m_lastUpdateCurrentText)
    {
        m_lastUpdateCurrentText = UpdateCurrentText;
        if (UpdateCurrentText && m_currentStatus)
        {
            m_currentStatus->SetStarted();
            SetText(messageText, m_currentStatus->GetMessage());
        }
    }

    const VillageTime oldest = GameSystem::GetVillageDateTime() - TimeSpan::FromSeconds(3);
    const std::vector<Report> reports = GameSave::StatusReports().GetObjects();
    for (const Report& report : reports)
        if (report != m_currentStatus && report->started < oldest)
            GameSave::StatusReports().RemoveObject(*report);
    if (m_currentStatus && m_currentStatus->message.empty())
    {
        GameSave::StatusReports().RemoveObject(*m_currentStatus);
        SetCurrentStatus(nullptr);
    }
}
