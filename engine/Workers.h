// Threads for work that must not hold up a frame. Results come back through futures or Stage::post.
#pragma once

#include <functional>
#include <future>
#include <memory>

namespace Workers {

void run(std::function<void()>);

template <class Work> auto start(Work work)
{
    using Result = decltype(work());
    auto task = std::make_shared<std::packaged_task<Result()>>(std::move(work));
    auto result = task->get_future().share();
    run([task] { (*task)(); });
    return result;
}

}
