using ORV.Utils;
using static ORV.Services.SystemService;

namespace ORV.Services;

/// <summary>Runs steps one after the other, at most one a frame, and runs one that reports failure again.</summary>
internal sealed class StartupSteps(
    IReadOnlyList<(LoadingState State, Action<Action<bool>> Run)> steps,
    ICoroutineProvider routines,
    Action<LoadingState, int, int>? progressCallback)
{
    private const int RetryCount = 10;

    private int _currentRetry;

    public void Start() => routines.StartCoroutine(Run());

    private IEnumerator<Wait> Run()
    {
        for (int index = 0; index < steps.Count;)
        {
            yield return Wait.EndOfFrame;

            // Only a step's first report counts. The total has one more: the wait for the player's data.
            bool? success = null;
            steps[index].Run(result => success ??= result);
            progressCallback?.Invoke(steps[index].State, index + 1, steps.Count + 1);
            yield return Wait.Until(() => success.HasValue);

            if (success == true)
            {
                _currentRetry = 0;
                LoadingLog.Done(steps[index].State.ToString());
            }

            if (success == true || !ShouldRunAgain(steps[index].State))
                index++;
        }
    }

    private bool ShouldRunAgain(LoadingState failed)
    {
        LoggingService.LogError($"System failed: {failed}");
        if (_currentRetry == RetryCount)
            return false;

        LoggingService.LogError($"Retry - {++_currentRetry}/{RetryCount} ");
        return true;
    }
}
