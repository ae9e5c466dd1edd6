#pragma once

#include <memory>
#include <string>
#include <vector>

class WebRequest;

// The bundles that were downloaded, by their names and the MD5 of their content. They lie in the persistent folder,
// several versions of one beside each other.
class BundleCache {
public:
    // Where it lies, also while it is not there yet. "" for a name or hash that cannot be one.
    static std::string File(const std::string& name, const std::string& hash);
    static bool IsName(const std::string& name);  // one that a file can have
    static bool Has(const std::string& name, const std::string& hash);

    // False when some could not be deleted. What is open stays readable.
    static bool Delete(const std::string& name, const std::string& hash);
    static bool DeleteOthers(const std::string& name, const std::vector<std::string>& keptHashes);
    static bool DeleteAll();
};

// One bundle on its way into the cache, which takes it only when its content is what the hash says. What was cut goes
// on where it ended, also in the next run of the game. An address with another bundle than the wanted one is asked for
// that once a day.
class BundleFetch : public std::enable_shared_from_this<BundleFetch> {
public:
    static std::shared_ptr<BundleFetch> Begin(const std::string& address, const std::string& name,
                                              const std::string& hash, long long length);
    void Stop();  // what has arrived is kept; IsDone never comes

    bool IsDone() const { return isDone; }                    // in a later frame than Begin
    const std::string& Error() const { return error; }        // "" when it is in the cache, and on the way
    bool HasWrongContent() const { return hasWrongContent; }  // all of it had come, for nothing
    bool IsHopeless() const;                                  // the address has another bundle today
    bool HasArrived() const;                                  // nothing more comes, but it may still be checked
    float Progress() const;                                   // 0 to 1
    long long ReceivedBytes() const;                          // in this run

private:
    BundleFetch() = default;
    void Ask();
    void OnAnswer(WebRequest& answer);
    void Check(bool isWhole);
    std::string AddressToday() const;
    void End(std::string problem);

    std::string address, file, part, other, hash, error;
    long long length = 0;
    std::shared_ptr<WebRequest> request;
    bool isDone = false, isStopped = false, hasWrongContent = false;
};
