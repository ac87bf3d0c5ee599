// How requests are carried out, and who plays.
#include "services/backend/EmbeddedBackend.h"

#include "engine/app/GameRun.h"
#include "engine/core/Log.h"
#include "engine/time/Time.h"
#include "services/RemoteSettings.h"
#include "services/Services.h"
#include "services/backend/Digest.h"
#include "services/backend/EmbeddedRequest.inl"

#include <future>

// Try takes the name of a refusal from this table; a code that is not in it is reported by its
// number.
ENUM_NAMES(BackendError::Code, ENUM_NAME(BackendError, AccountNotFound), ENUM_NAME(BackendError, AlreadyLinked), ENUM_NAME(BackendError, LinkedToAnother),
    ENUM_NAME(BackendError, ServiceUnavailable), ENUM_NAME(BackendError, NotLoggedIn), ENUM_NAME(BackendError, BadRequest),
    ENUM_NAME(BackendError, UnknownScript), ENUM_NAME(BackendError, StorageFull), ENUM_NAME(BackendError, StorageFailed));

std::unique_ptr<Backend> Backend::MakeDefault()
{
    const std::string& folder = Services::DataFolder();
    return std::make_unique<EmbeddedBackend>(folder.empty() ? "" : folder + "/village.db");
}

// Only the side effect of this initialiser matters: the program is held while a request of any
// backend has no answer. The comma makes the value true.
const bool EmbeddedBackend::s_holdsTheEnd = (GameRun::HoldWhile([] { return s_underWay > 0; }), true);

EmbeddedBackend::EmbeddedBackend(std::string path) : m_path(std::move(path)), m_content(BackendContent::Get().Tuned(RemoteSettings::Get()))
{
}

EmbeddedBackend::~EmbeddedBackend()
{
    // The count is shared by all backends, so what this one still has in it is taken off, or it
    // could hold the program's end after the backend is gone.
    s_underWay -= m_underWay;
    // The last frame's requests must be in the queue before the thread is told to end, because it
    // stops once it finds the queue empty.
    HandOver();
    if (!m_thread.joinable())
        return;
    {
        // Set under the lock, so that the change can't fall between the thread's look at the flag
        // and its going to sleep, where the wake-up would be missed.
        const std::lock_guard lock(m_lock);
        m_ending = true;
    }
    m_wake.notify_one();
    m_thread.join();
}

void EmbeddedBackend::Ask(Job job)
{
    // Only the first request of a group arranges the hand-over; those that follow before it join
    // the same group and so the same transaction.
    if (m_asked.jobs.empty())
        Later([this] { HandOver(); });
    m_asked.jobs.push_back(std::move(job));
}

void EmbeddedBackend::HandOver()
{
    // The group is emptied before anything is carried out, so a request made from now on starts a
    // new group with a hand-over of its own.
    const Group group = std::exchange(m_asked, {});
    if (group.jobs.empty())
        return;
    // Once the thread runs, groups go through its queue even on the manual clock. Carrying one out
    // here as well would let two overlap on the same file.
    if (Time::IsManual() && !m_thread.joinable())
        return CarryOut(group);
    if (!m_thread.joinable())
        m_thread = std::thread([this] { RunGroups(); });
    {
        const std::lock_guard lock(m_lock);
        m_groups.push_back(group);
    }
    m_wake.notify_one();
}

// Runs as a group of its own behind the groups already in the queue, and so sees their changes.
// Requests that were asked but not handed over yet are not among them.
void EmbeddedBackend::LookInto(const std::function<void(Account& player)>& look)
{
    std::promise<void> done;
    // The references to look and done hold because this function does not return before the job is
    // answered. The answer drops the error, so a look that fails ends quietly.
    const Group group{.jobs = {{.work = [this, &look](Database& file) {
                                    Account player(file, m_content, m_playerId, Now(file));
                                    look(player);
                                },
        .answer = [&done](const auto&) { done.set_value(); }}}};
    // Without a thread nothing can be under way elsewhere, so the group is carried out right here.
    if (!m_thread.joinable())
        return CarryOut(group);
    {
        const std::lock_guard lock(m_lock);
        m_groups.push_back(group);
    }
    m_wake.notify_one();
    done.get_future().wait();
}

void EmbeddedBackend::RunGroups()
{
    std::unique_lock lock(m_lock);
    while (true)
    {
        m_wake.wait(lock, [this] { return m_ending || !m_groups.empty(); });
        // The wait ends with an empty queue only when the backend is ending. Groups that are still
        // queued are therefore carried out first, even after m_ending is set.
        if (m_groups.empty())
            return;
        const Group group = std::move(m_groups.front());
        m_groups.pop_front();
        // The lock is free while the file is worked on, so a frame can add its group without
        // waiting for the disk.
        lock.unlock();
        CarryOut(group);
        lock.lock();
    }
}

namespace
{
std::shared_ptr<const BackendError> Fail(BackendError::Code code, std::string name, const std::string& message)
{
    // Only ServiceUnavailable is told as 503. Every other code, a full disk included, is told as
    // 400.
    const bool unavailable = code == BackendError::ServiceUnavailable;
    return std::make_shared<const BackendError>(
        BackendError{code, std::move(name), unavailable ? 503 : 400, unavailable ? "ServiceUnavailable" : "BadRequest", message, message});
}
}

// What is wrong with a request itself. Its changes are taken back, the others of its frame go on.
std::shared_ptr<const BackendError> EmbeddedBackend::Try(Database& file, const Job& job)
{
    // The savepoint is not released when the job works; the group's COMMIT ends it with the rest.
    // ROLLBACK TO takes the newest savepoint of that name, so when a third job fails, the changes
    // of the first two stay.
    file.Run("SAVEPOINT request");
    const auto fail = [&](BackendError::Code code, const std::string& message) {
        file.Run("ROLLBACK TO request");
        return Fail(code, NameOf(code).empty() ? std::to_string(code) : std::string(NameOf(code)), message);
    };
    try
    {
        job.work(file);
        return nullptr;
    }
    catch (const Refusal& refusal)
    {
        return fail(refusal.code, refusal.message);
    }
    catch (const Database::Error&)
    {
        // Trouble with the file concerns the whole group, so it goes on to CarryOut. This handler
        // must stand before the one below, which would otherwise catch it as well and blame the
        // request.
        throw;
    }
    catch (const std::exception& error)
    {
        // Whatever else goes wrong, such as an argument that can't be used, counts against this
        // request alone.
        return fail(BackendError::BadRequest, error.what());
    }
}

// What is wrong with the file, for everybody.
std::shared_ptr<const BackendError> EmbeddedBackend::Explain(const std::exception& error)
{
    // Exceptions that don't come from the database are treated as Other.
    const auto* known = dynamic_cast<const Database::Error*>(&error);
    switch (known ? known->kind : Database::Error::Kind::Other)
    {
    case Database::Error::Kind::Full:
        return Fail(BackendError::StorageFull, "StorageFull", "The disk is full. Nothing new can be saved until there is room; what was saved before is safe.");
    case Database::Error::Kind::Locked:
        return Fail(BackendError::ServiceUnavailable, "StorageLocked", "Another copy of the game is using this saved game.");
    case Database::Error::Kind::Damaged:
        // Remembered until a group with a login comes, which then opens the store anew.
        m_isDamaged = true;
        return Fail(BackendError::ServiceUnavailable, "StorageDamaged", "The saved game can't be read any more. Restart the game to go on from its last copy.");
    case Database::Error::Kind::Refused:
        return Fail(BackendError::StorageFailed, "StorageFailed", fmt::format("The disk can't be used just now ({}). What was saved before is safe.", error.what()));
    case Database::Error::Kind::Other:
        break;
    }
    return Fail(BackendError::ServiceUnavailable, "StorageFailed", fmt::format("The saved game can't be opened: {}", error.what()));
}

// A disk that can't be written can still be read, and who only asks is not refused with those who change something.
void EmbeddedBackend::AnswerReaders(const Group& group, std::vector<std::shared_ptr<const BackendError>>& errors)
{
    // There is no store when opening it was what failed; then all keep the error they have.
    for (size_t i = 0; m_store && i < group.jobs.size(); ++i)
        try
        {
            Database& file = m_store->File();
            // Never committed, so whatever a job writes on this second run is rolled back at the
            // end of its turn. Each job gets its own transaction, so a failing one does not spoil
            // the next.
            const Database::Transaction takenBack(file);
            const int64_t before = file.TotalChanges();
            const auto error = Try(file, group.jobs[i]);
            // Only a job that changed no row gets its own result, which may be a refusal or none
            // at all for success. On a full disk, a job that only reads is thus answered while one
            // that writes keeps the storage error.
            if (file.TotalChanges() == before)
                errors[i] = error;
        }
        catch (const Database::Error&)
        {
            // It keeps the error that it has.
        }
}

void EmbeddedBackend::CarryOut(const Group& group)
{
    std::vector<std::shared_ptr<const BackendError>> errors;
    try
    {
        // Who logs in after the file was found damaged has it opened anew, which brings back its copy. Until
        // then nothing may be written to the copy: it would mix two times.
        if (group.hasLogin && std::exchange(m_isDamaged, false))
            m_store.reset();
        // If opening throws, m_store stays empty and the next group tries again.
        if (!m_store)
            m_store = std::make_unique<BackendStore>(m_path);
        // One transaction spans all jobs of the group, which is what binds a payment to what it
        // bought.
        Database::Transaction transaction(m_store->File());
        for (const Job& job : group.jobs)
            errors.push_back(Try(m_store->File(), job));
        transaction.Commit();
    }
    catch (const std::exception& error)
    {
        // Replaces the results gathered so far too: without the commit, even jobs that had worked
        // changed nothing. A group is never empty here, so front() below has something to give.
        errors.assign(group.jobs.size(), Explain(error));
        // Only a full disk or one that refuses gets this far. A file that is locked, damaged or
        // can't be opened is unavailable to readers too.
        if (errors.front()->code != BackendError::ServiceUnavailable && !group.hasLogin)
            AnswerReaders(group, errors);
    }
    // Answers come after the commit, so nobody is told of a success that is not kept yet.
    for (size_t i = 0; i < errors.size(); ++i)
        group.jobs[i].answer(errors[i]);
}

// Expects the player's row to be in the file already, because the name is read without asking
// whether there is a row. A new player is therefore inserted by the caller first.
LoginReply EmbeddedBackend::LogIn(Database& file, std::string playerId, bool isNew)
{
    m_playerId = std::move(playerId);
    if (isNew)
        Account(file, m_content, m_playerId, Now(file)).Begin(true);
    auto row = file.Ask("SELECT name FROM player WHERE id = ?", m_playerId);
    row.Next();
    // The note about a restored copy is handed over once; later logins find it empty.
    return {m_playerId, row.Text(0), isNew, std::exchange(m_store->restoredFrom, std::nullopt)};
}

void EmbeddedBackend::LoginWithDevice(const DeviceLoginRequest& request, BackendAnswer<LoginReply> answer)
{
    // Marks the group of this frame, which lets CarryOut open a damaged store anew.
    m_asked.hasLogin = true;
    Request<LoginReply>(std::move(answer), [this, request](Database& file, LoginReply& reply) {
        if (request.deviceSecret.empty())
            throw Refusal{BackendError::BadRequest, "a login needs the device's secret"};
        const std::string device = Digest(request.deviceSecret);
        // A known device always wins, whatever isOnlyPlayer and create say.
        if (auto row = file.Ask("SELECT id FROM player WHERE device = ?", device); row.Next())
        {
            reply = LogIn(file, row.Text(0), false);
            return;
        }
        // Lets a device with a new secret take over the only player in the file. count(device)
        // leaves out NULL, so there is a row only for exactly one player who already has a device:
        // two players give none, and neither does one who came by a social login alone.
        if (request.isOnlyPlayer)
            if (auto only = file.Ask("SELECT min(id) FROM player HAVING count(*) = 1 AND count(device) = 1"); only.Next())
            {
                file.Run("UPDATE player SET device = ? WHERE id = ?", device, only.Text(0));
                reply = LogIn(file, only.Text(0), false);
                return;
            }
        if (!request.create)
            throw Refusal{BackendError::AccountNotFound, "no player belongs to this device"};
        const std::string id = RandomId();
        // The row must be there before LogIn, which begins the account and reads the name from it.
        file.Run("INSERT INTO player (id, device) VALUES (?, ?)", id, device);
        reply = LogIn(file, id, true);
    });
}

void EmbeddedBackend::LoginWithSocial(const std::string& token, bool create, BackendAnswer<LoginReply> answer)
{
    m_asked.hasLogin = true;
    Request<LoginReply>(std::move(answer), [this, token, create](Database& file, LoginReply& reply) {
        if (token.empty())
            throw Refusal{BackendError::BadRequest, "a social login needs a token"};
        const std::string social = Digest(token);
        // The token is compared by its digest, as the file holds nothing else of it.
        if (auto row = file.Ask("SELECT id FROM player WHERE social = ?", social); row.Next())
        {
            reply = LogIn(file, row.Text(0), false);
            return;
        }
        if (!create)
            throw Refusal{BackendError::AccountNotFound, "no player belongs to this social account"};
        const std::string id = RandomId();
        file.Run("INSERT INTO player (id, social) VALUES (?, ?)", id, social);
        reply = LogIn(file, id, true);
    });
}

void EmbeddedBackend::LinkSocial(const std::string& token, bool force, BackendAnswer<NoValue> answer)
{
    PlayerRequest<NoValue>(std::move(answer), [token, force](Database& file, Account& player, NoValue&) {
        if (token.empty())
            throw Refusal{BackendError::BadRequest, "a link needs a token"};
        const std::string social = Digest(token);
        // Three cases: the player's own link is refused as already there, another player's link is
        // refused unless force is set, and a free one goes straight on.
        if (auto row = file.Ask("SELECT id FROM player WHERE social = ?", social); row.Next())
        {
            if (row.Text(0) == player.Id())
                throw Refusal{BackendError::AlreadyLinked, "this social account is linked already"};
            if (!force)
                throw Refusal{BackendError::LinkedToAnother, "this social account belongs to another player"};
        }
        // Taken from its former owner before it is given to the player, so that the link never
        // belongs to two. Without a former owner this changes nothing.
        file.Run("UPDATE player SET social = NULL WHERE social = ?", social);
        file.Run("UPDATE player SET social = ? WHERE id = ?", social, player.Id());
    });
}

void EmbeddedBackend::UnlinkSocial(BackendAnswer<NoValue> answer)
{
    PlayerRequest<NoValue>(std::move(answer), [](Database& file, Account& player, NoValue&) {
        // A player without a link is no error; the column simply stays NULL.
        file.Run("UPDATE player SET social = NULL WHERE id = ?", player.Id());
    });
}

void EmbeddedBackend::UpdateDisplayName(const std::string& name, BackendAnswer<std::string> answer)
{
    PlayerRequest<std::string>(std::move(answer), [name](Database& file, Account& player, std::string& stored) {
        // Others see this name in their lists: plain letters, and not many.
        constexpr size_t shortest = 2, longest = 10;
        // Other characters are dropped, not refused, and the length is checked on what remains:
        // "Bob 99" is kept as "Bob", while "A1" leaves a single letter and is refused. The result
        // is also the reply, so the caller learns the name that was stored.
        for (const char c : name)
            if (std::isalpha(static_cast<unsigned char>(c)) || c == '_' || c == '=' || c == '.')
                stored += c;
        if (stored.size() < shortest || stored.size() > longest)
            throw Refusal{BackendError::BadRequest, fmt::format("a name has {} to {} letters", shortest, longest)};
        file.Run("UPDATE player SET name = ? WHERE id = ?", stored, player.Id());
    });
}
