#pragma once

#include "core/records/NConverter.h"

// Values one behind the other, as the socket's frames hold them: numbers begin with their lowest byte, those with a
// point with their highest; texts have their length in two bytes in front. Reading more than there is throws.
class NByteBuffer {
public:
    NByteBuffer() = default;                                              // to write
    explicit NByteBuffer(std::string bytes) : bytes(std::move(bytes)) {}  // to read

    void WriteByte(std::uint8_t value) { WriteBytes(NConverter::GetBytes(value)); }
    void WriteShort(std::int16_t value) { WriteBytes(NConverter::GetBytes(value)); }
    void WriteInt(std::int32_t value) { WriteBytes(NConverter::GetBytes(value)); }
    void WriteLong(std::int64_t value) { WriteBytes(NConverter::GetBytes(value)); }
    void WriteFloat(float value) { WriteBytes(Reversed(NConverter::GetBytes(value))); }
    void WriteDouble(double value) { WriteBytes(Reversed(NConverter::GetBytes(value))); }
    void WriteString(std::string_view text) {
        if (text.size() > 0xFFFF) throw std::length_error("no frame holds a text of that length");
        WriteShort(static_cast<std::int16_t>(text.size()));
        WriteBytes(text);
    }
    void WriteBytes(std::string_view block) { bytes += block; }

    std::uint8_t ReadByte() { return static_cast<std::uint8_t>(ReadBytes(1)[0]); }
    std::uint16_t ReadShort() { return NConverter::GetUInt16(ReadBytes(2)); }
    std::int32_t ReadInt() { return NConverter::GetInt32(ReadBytes(4)); }
    std::int64_t ReadLong() { return NConverter::GetInt64(ReadBytes(8)); }
    float ReadFloat() { return NConverter::GetSingle(Reversed(ReadBytes(4))); }
    double ReadDouble() { return NConverter::GetDouble(Reversed(ReadBytes(8))); }
    std::string ReadString() { return ReadBytes(ReadShort()); }
    std::string ReadBytes() { return ReadBytes(ReadInt()); }  // behind their length in four bytes
    std::string ReadBytes(int length) {
        if (length < 0 || bytes.size() - position < static_cast<size_t>(length))
            throw std::out_of_range("too few bytes");
        position += length;
        return bytes.substr(position - length, length);
    }

    const std::string& ToBytes() const { return bytes; }

private:
    static std::string Reversed(const std::string& bytes) { return {bytes.rbegin(), bytes.rend()}; }

    std::string bytes;
    size_t position = 0;  // of reading
};
