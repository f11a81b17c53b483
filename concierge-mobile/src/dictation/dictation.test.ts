import type { Recorder } from '@platform/audio-recording/types';
import { createDictation } from './create-dictation';
import { classifyRecording, waitForFileToSettle, waitForRecordingToStart } from './rules';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

async function settled<Result>(work: Promise<Result>) {
  await jest.advanceTimersByTimeAsync(2000);
  return work;
}

test.each([
  [0.39, 1, 'too-short'],
  [2, 0.049, 'too-quiet'],
  [0.4, 0.05, null],
])('%s seconds at the level %s are %s', (durationSec, maxAmplitude, reason) => {
  expect(classifyRecording({ durationSec, maxAmplitude })).toEqual({ isSilent: reason !== null, reason });
});

test.each([
  [[0, 0, 2048], { sizeBytes: 2048, waitedMs: 100, stable: true }],
  [['4096'], { sizeBytes: 4096, waitedMs: 50, stable: true }],
  [['junk'], { sizeBytes: -1, waitedMs: 1500, timedOut: true }],
])('a file with the sizes %j', async (sizes, outcome) => {
  let reading = 0;
  const readInfo = async () => ({ size: sizes[Math.min(reading++, sizes.length - 1)] ?? 0 });
  expect(await settled(waitForFileToSettle(readInfo))).toMatchObject(outcome);
});

test('a recorder whose time never runs is not waited for forever', async () => {
  const stuck = { getStatus: () => ({ isRecording: true, currentTime: 0 }) };
  expect(await settled(waitForRecordingToStart(stuck))).toEqual({ warmupMs: 1500, timedOut: true });
});

function setUp() {
  const microphone = { isOpen: false };
  const recorder: Recorder = {
    async requestPermission() {
      await new Promise((resolve) => setTimeout(resolve, 500));
      microphone.isOpen = true;
      return true;
    },
    setRecordingMode: async () => {},
    prepare: async () => {},
    record() {},
    getStatus: () => ({ isRecording: true, currentTime: 1, decibels: -10 }),
    async stop() {
      microphone.isOpen = false;
      return { name: 'a.m4a', type: 'audio/mp4', readInfo: async () => ({ size: 4096 }), discard() {} };
    },
  };
  const [onText, onStateChange] = [jest.fn(), jest.fn()];
  const transcribe = () => new Promise<string>((resolve) => setTimeout(resolve, 1000, 'Hello'));
  return {
    microphone,
    onText,
    onStateChange,
    api: createDictation({ recorder, transcribe, onText, onStateChange, onLevel() {} }),
  };
}

test('a cancel during the permission prompt leaves the microphone closed', async () => {
  const { api, microphone, onStateChange } = setUp();
  const started = api.startDictation();
  api.cancelDictation();
  await settled(started);
  expect(microphone.isOpen).toBe(false);
  expect(onStateChange.mock.calls.flat()).toEqual(['starting', 'idle']);
});

test('a transcription that was canceled sends nothing, and the next one works', async () => {
  const { api, onText } = setUp();
  await settled(api.startDictation());
  void api.stopDictationAndSend();
  await jest.advanceTimersByTimeAsync(500);
  api.abortTranscription();
  await settled(api.startDictation());
  await settled(api.stopDictation());
  expect(onText.mock.calls).toEqual([['Hello', false]]);
});
