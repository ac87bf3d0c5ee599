// The frame of every request of the embedded backend; its .cpp files include it.

template <class T, class Work>
void EmbeddedBackend::Request(BackendAnswer<T> answer, Work work)
{
    ++m_underWay, ++s_underWay;
    const auto value = std::make_shared<T>();
    Ask({.work =
                 [value, work = std::move(work)](Database& file) {
                     *value = T(); // it may be the second try
                     work(file, *value);
                 },
        .answer = [this, value, answer = std::move(answer)](std::shared_ptr<const BackendError> error) {
            Later([this, answer, reply = BackendReply<T>{error ? T() : std::move(*value), error}] {
                --m_underWay, --s_underWay;
                if (reply.error)
                    Log::Warning("Backend: {} ({})", reply.error->message, reply.error->name);
                answer(reply);
            });
        }});
}

template <class T, class Work>
void EmbeddedBackend::PlayerRequest(BackendAnswer<T> answer, Work work)
{
    Request<T>(std::move(answer), [this, work = std::move(work)](Database& file, T& value) {
        if (m_playerId.empty())
            throw Refusal{BackendError::NotLoggedIn, "nobody is logged in"};
        Account player(file, m_content, m_playerId, Now(file));
        work(file, player, value);
    });
}
