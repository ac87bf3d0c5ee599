#pragma once
#include <optional>
#include <string>

// None when the file can't be read.
std::optional<std::string> ReadFile(const std::string& path);
// All or nothing: whatever happens on the way (full disk, power cut), the old content stays until
// the new one is safe on disk. False, with a line in the log, when it could not be written.
bool WriteFileSafely(const std::string& path, const std::string& content);
// Keeps what can't be read beside its place, and says so in the log.
void PutDamagedAside(const std::string& path);
// Gives a complete new file the name of an old one as soon as it is safe on disk. False, with the reason
// in errno, when it stays where it is.
bool ReplaceFile(const std::string& fresh, const std::string& path);
