// A stage in memory with a clock of its own, for tests that look and touch like a player.
#pragma once

#include "engine/Clock.h"
#include "engine/Http.h"
#include "engine/Pictures.h"
#include "engine/Stage.h"
#include "engine/TestFolder.h"
#include "engine/Visitor.h"

#include <gtest/gtest.h>

#include <iostream>
#include <thread>

class StageTest : public testing::Test {
protected:
    StageTest()
    {
        Files::addSearchPath("");
        Pictures::loadIndex();
        Pictures::readAhead(false);
        stage.replace(std::make_unique<Scene>());
        stage.frame(0s);
    }
    ~StageTest() override
    {
        if (!HasFailure())
            return;
        std::cout << "what could be read at the end:";
        for (const std::string& text : Visitor(stage).reads())
            std::cout << " | " << text;
        std::cout << std::endl;
    }
    Scene& scene() { return *stage.scene(); }
    void pass(int frames, Seconds length = 100ms)
    {
        for (int i = 0; i < frames; i++)
            Visitor(stage).turn(length);
    }
    // Answers come from other threads, so real time has to pass. On the stage none does, unless frames have a
    // length.
    bool comes(const std::function<bool()>& awaited, Seconds length = 0s)
    {
        const auto end = std::chrono::steady_clock::now() + 20s;  // What other threads do has no sign.
        while (!awaited() && (Http::isAwaited() || std::chrono::steady_clock::now() < end)) {
            std::this_thread::sleep_for(1ms);
            pass(1, length);
        }
        return awaited();
    }
    void letAppear(Vec2 at)  // Until what lies there can be touched.
    {
        for (int i = 0; i < 40 && !stage.reaches(at); i++)
            pass(1, 50ms);
    }
    void tap(Vec2 at)
    {
        letAppear(at);
        tapAtOnce(at);
    }
    void tapAtOnce(Vec2 at)
    {
        stage.press(at);
        stage.release(at);
    }
    void drag(Vec2 from, Vec2 way, int steps = 10)
    {
        letAppear(from);
        stage.press(from);
        for (int i = 1; i <= steps; i++) {
            pass(1, 16ms);
            stage.drag(from + way * (float(i) / float(steps)));
        }
        stage.release(from + way);
    }

    const TestFolder folder;
    Stage stage{{.hidden = true}};
};
