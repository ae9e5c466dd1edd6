/*
 * Keeps a bundle's name and variant in one string, split by a stored length, so that comparing,
 * hashing and looking up work on the full name alone.
 */
#pragma once

#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>

// The name of a bundle, which may have a variant: "room3", "localize.hd". Two are equal when their full names are.
class NAssetBundleName {
public:
    NAssetBundleName(std::string_view name, std::optional<std::string_view> variant = {})
        : fullName(name), nameLength(name.size()), isVariant(variant) {
        if (name.empty()) throw std::invalid_argument("Resource name is invalid.");
        // For "localize" and "hd" the full name is "localize.hd" and nameLength stays 8; Variant
        // therefore starts at 9, behind the dot.
        if (variant) fullName.append(".").append(*variant);
    }
    NAssetBundleName(const std::string& name) : NAssetBundleName(std::string_view(name)) {}
    NAssetBundleName(const char* name) : NAssetBundleName(std::string_view(name)) {}

    const std::string& FullName() const { return fullName; }
    // The view points into this object's string and must not outlive it.
    std::string_view Name() const { return std::string_view(fullName).substr(0, nameLength); }
    std::string_view Variant() const { return isVariant ? std::string_view(fullName).substr(nameLength + 1) : ""; }
    bool IsVariant() const { return isVariant; }
    bool operator==(const NAssetBundleName& other) const { return fullName == other.fullName; }

private:
    std::string fullName;
    size_t nameLength;
    bool isVariant;
};

// Hashes the same text that operator== compares, so equal names land in the same bucket.
template <>
struct std::hash<NAssetBundleName> {
    size_t operator()(const NAssetBundleName& name) const { return std::hash<std::string>()(name.FullName()); }
};
