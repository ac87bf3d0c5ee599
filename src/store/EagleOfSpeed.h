#pragma once

// For how many seconds it still flies round the island and everybody is twice as fast; 0: it sits on its perch.
float EagleOfSpeedTimeLeft();
