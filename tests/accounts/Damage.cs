/*
 * Damages one saved file in a chosen way, so that tests can see how the next start copes with it.
 * `DoTo` reads the file before anything else, so it must exist even for a lock or a deletion.
 */
namespace ORV.Tests.Accounts;

/// <summary>What can happen to a file between two starts.</summary>
public enum Damage { CutOff, Emptied, Garbled, OneBitFlipped, Deleted, Locked }

internal static class Damages
{
    /// <returns>What holds the lock, if it is one.</returns>
    public static IDisposable? DoTo(this Damage damage, string path)
    {
        byte[] bytes = File.ReadAllBytes(path);
        switch (damage)
        {
            case Damage.Locked:
                return new FileStream(path, FileMode.Open, FileAccess.ReadWrite, FileShare.None);
            case Damage.Deleted:
                File.Delete(path);
                return null;
            case Damage.Garbled:
                // The fixed seed gives the same garbage on each run, at the file's old length.
                new Random(1).NextBytes(bytes);
                break;
            case Damage.OneBitFlipped:
                bytes[bytes.Length / 2] ^= 1;
                break;
            default:
                // `CutOff` keeps the first half, so 3 of 7 bytes, and `Emptied` keeps none.
                bytes = bytes[..(damage == Damage.CutOff ? bytes.Length / 2 : 0)];
                break;
        }

        File.WriteAllBytes(path, bytes);
        return null;
    }
}
