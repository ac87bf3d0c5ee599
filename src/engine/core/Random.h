#pragma once
#include <cstdint>
#include <deque>
#include <random>

// The one source of chance. Tests and the driver seed it or hand in the next draws.
class Random
{
public:
    static void Seed(uint64_t seed);
    // These answer the next calls, in order, before the generator is asked again. A scripted draw
    // is the result itself; one outside the asked range is brought to its nearest end.
    static void Script(std::initializer_list<double> draws) { s_script.insert(s_script.end(), draws); }
    static void Script(double draw) { s_script.push_back(draw); }
    static size_t ScriptedDraws() { return s_script.size(); }
    static void ClearScript() { s_script.clear(); }

    // From low up to, never including, high. Needs low < high.
    static int64_t Whole(int64_t low, int64_t high);
    // From low to high; the second one is computed in single precision throughout.
    static double Fraction(double low, double high);
    static float Single(float low, float high);

private:
    static inline std::mt19937_64 s_generator{std::random_device{}()};
    static inline std::deque<double> s_script;
};
