#pragma once
#include <functional>
#include <future>
#include <memory>

// A few threads for heavy work that touches nothing of the game's state, such as reading pictures.
class Workers
{
public:
    template <class Work>
    static auto Run(Work work) -> std::future<decltype(work())>
    {
        auto task = std::make_shared<std::packaged_task<decltype(work())()>>(std::move(work));
        auto result = task->get_future();
        Add([task] { (*task)(); });
        return result;
    }

    // When nothing else is to be done, one at a time; what is left at the end of the program is dropped.
    static void RunLater(std::function<void()> work);

private:
    static void Add(std::function<void()> task);
};
