#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// All content as one tree of files: folders and zip archives laid over each other. Names are
// compared without regard to case, and no name leads out of the tree.
class Assets
{
public:
    // Later mounts cover earlier ones. False, with a line in the log, when there is no such place, or when an archive
    // claims to hold more than is sensible (ArchiveList.h) or names that would lead out of it.
    static bool Mount(const std::string& folderOrArchive, std::string_view at = "");
    static void Unmount(const std::string& folderOrArchive);

    static std::optional<std::string> Read(std::string_view path);
    static bool Exists(std::string_view path);
    // Whole paths of the files directly in a folder, or in it and all below, in order of their names.
    static std::vector<std::string> List(std::string_view folder, bool below = false);
    // The first file below the folder whose last part (with or without its ending) is the name:
    // pictures, sounds, scenes and templates are asked for this way.
    static std::optional<std::string> FindByName(std::string_view folder, std::string_view name);
    // Folders of the tree that are searched before it: what "art" is asked for is looked for in
    // "<layer>/art" first, in their order.
    static void SetLayers(std::vector<std::string> folders);
    static const std::vector<std::string>& Layers();
    // All files below the folder, those of the layers first.
    static std::vector<std::string> ListLayered(std::string_view folder);
    // Forgets which files there are, after some were written into a mounted folder.
    static void Refresh();
    // For tests and scripts: as if the file held this text, or as if there were none.
    static void Replace(std::string_view path, std::optional<std::string> text);
    // Unmounts everything.
    static void Clear();
};
