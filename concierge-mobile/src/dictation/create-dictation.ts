import { createQueue } from '@core/services/utilities/create-queue';
import type { Recorder, Recording } from '@platform/audio-recording/types';
import { captureException, captureMessage } from '../tracing';
import { safeLogger } from '../utilities/log';
import { classifyRecording, levelOf, MIN_RECORDING_BYTES, waitForFileToSettle, waitForRecordingToStart } from './rules';

const METER_MS = 50;
const MAX_RECORDING_SEC = 120;
const TAGS = { 'concierge.feature': 'audio-dictation' };

export type DictationError = 'denied' | 'unavailable' | 'silent' | 'failed';
export type DictationState = 'idle' | 'starting' | 'recording' | 'transcribing' | DictationError;

export type DictationApi = ReturnType<typeof createDictation>;

interface Options {
  recorder: Recorder;
  transcribe: (recording: Recording, signal: AbortSignal) => Promise<string>;
  onStateChange: (state: DictationState) => void;
  onLevel: (level: number) => void;
  onText: (text: string, shouldSend: boolean) => void;
}

async function startRecorder(recorder: Recorder, recordingId: number, invokedAt: number) {
  const startedAt = Date.now();
  await recorder.setRecordingMode(true);
  const modeSetAt = Date.now();
  await recorder.prepare();
  const preparedAt = Date.now();
  recorder.record();
  const { warmupMs, timedOut } = await waitForRecordingToStart(recorder);
  safeLogger.log('[Dictation] Recorder started', {
    recordingId,
    setAudioModeMs: modeSetAt - startedAt,
    prepareMs: preparedAt - modeSetAt,
    warmupMs,
    warmupTimedOut: timedOut,
    totalInitMs: Date.now() - startedAt,
    sinceStartInvokedMs: Date.now() - invokedAt,
  });
  if (!timedOut) return;
  const { isRecording, currentTime } = recorder.getStatus();
  const extra = { warmupMs, recorderIsRecording: isRecording, recorderCurrentTime: currentTime };
  captureMessage('Dictation recorder warm-up timed out', { level: 'warning', tags: TAGS, extra });
}

export function createDictation({ recorder, transcribe, onStateChange, onLevel, onText }: Options) {
  let state: DictationState = 'idle';
  /** Bumped by each start and cancel, so that a step that finishes late changes nothing. */
  let recordingId = 0;
  let maxAmplitude = 0;
  let meter: ReturnType<typeof setInterval> | undefined;
  let request: AbortController | undefined;
  /** Kept until it is transcribed, so that a retry doesn't make the member speak again. */
  let held: { recording: Recording; shouldSend: boolean } | undefined;
  /** The recorder does one thing at a time: a cancel waits for the start that it interrupts. */
  const enqueue = createQueue();

  function setState(next: DictationState) {
    state = next;
    onStateChange(next);
  }

  function release() {
    clearInterval(meter);
    onLevel(0);
    return enqueue(async () => {
      const recording = await recorder.stop().catch(() => null);
      await recorder.setRecordingMode(false).catch(() => {});
      return recording;
    });
  }

  function reset(next: DictationState) {
    recordingId += 1;
    request?.abort();
    held?.recording.discard();
    held = undefined;
    if (state === 'starting' || state === 'recording') void release().then((recording) => recording?.discard());
    setState(next);
  }

  function measure() {
    const { decibels, currentTime } = recorder.getStatus();
    maxAmplitude = Math.max(maxAmplitude, levelOf(decibels));
    onLevel(levelOf(decibels));
    if (currentTime >= MAX_RECORDING_SEC) void stop(false);
  }

  async function start() {
    if (state === 'starting' || state === 'recording' || state === 'transcribing') return;
    reset('starting');
    const [id, invokedAt] = [recordingId, Date.now()];
    try {
      const isAllowed = await enqueue(() => recorder.requestPermission());
      if (id !== recordingId) return;
      if (!isAllowed) return setState('denied');
      await enqueue(() => startRecorder(recorder, id, invokedAt));
      if (id !== recordingId) return;
      maxAmplitude = 0;
      meter = setInterval(measure, METER_MS);
      setState('recording');
    } catch (error) {
      if (id !== recordingId) return;
      captureException(error, { tags: TAGS });
      reset('unavailable');
    }
  }

  async function transcribeHeld() {
    if (!held) return;
    const [id, { recording, shouldSend }] = [recordingId, held];
    request = new AbortController();
    setState('transcribing');
    const text = await transcribe(recording, request.signal).catch(() => null);
    if (id !== recordingId) return;
    if (text === null) return setState('failed');
    reset(text.trim() ? 'idle' : 'silent');
    if (text.trim()) onText(text.trim(), shouldSend);
  }

  async function stop(shouldSend: boolean) {
    if (state === 'starting') return reset('silent');
    if (state !== 'recording') return;
    if (classifyRecording({ durationSec: recorder.getStatus().currentTime, maxAmplitude }).isSilent)
      return reset('silent');
    const id = recordingId;
    setState('transcribing');
    const recording = await release();
    const file = recording && (await waitForFileToSettle(recording.readInfo));
    if (id !== recordingId) return recording?.discard();
    if (!recording || !file) return reset('unavailable');
    held = { recording, shouldSend };
    if (file.stable && file.sizeBytes < MIN_RECORDING_BYTES) return reset('silent');
    await transcribeHeld();
  }

  const cancel = () => reset('idle');

  return {
    isRecording: () => state === 'recording',
    startDictation: start,
    stopDictation: () => stop(false),
    stopDictationAndSend: () => stop(true),
    cancelDictation: cancel,
    abortTranscription: cancel,
    clearDictationError: cancel,
    retryDictation: () => (state === 'failed' ? transcribeHeld() : start()),
  };
}
