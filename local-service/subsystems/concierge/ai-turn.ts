/*
 * Plays one AI turn of a conversation: it announces the thinking states, streams the reply as
 * numbered chunks under one message id, and then posts the whole message with that same id. The
 * world's `nextTurn` setting, read once at the start, can make the turn end silently, fail, run
 * long, stall or send its chunks out of order. An escalation starts only after the whole message
 * is posted.
 */
import { randomUUID } from 'node:crypto';
import { answererFor } from './answerers.ts';
import type { Answerer, Question, Reply } from './answers/types.ts';
import { announce, type Conversation, postMessage } from './conversations.ts';
import { type Pause, settings } from './pace.ts';
import { escalate } from './support.ts';

const THINKING_MS = 900;
const CHUNK_MS = 45;
const LONG_ANSWER_LINES = 36;

/** Two words at a time, and never a part of a bold run or link. */
const chunksOf = (text: string) => text.match(/(?:(?:\*\*.+?\*\*|\[.+?\]\(.+?\)|\S)+\s*){1,2}/g) ?? [];

/** 1, 0, 1, 3, 2, 3 … */
const scramble = (order: number[]) =>
  order.flatMap((seq) => (seq % 2 === 1 ? [] : [seq + 1, seq, seq + 1])).filter((seq) => seq < order.length);

function replyOf(answerer: Answerer, question: Question): Reply | undefined {
  try {
    return answerer.reply(question);
  } catch (error) {
    console.error(error);
  }
}

/** Thinks, streams the answer in chunks, and then sends it whole. */
export async function playAiTurn(question: Question, conversation: Conversation, clientKey: string, pause: Pause) {
  const { world } = question;
  const { nextTurn } = settings(world);
  // Cleared before the first await, so the setting bends this turn alone, even if another turn
  // starts during the pauses.
  settings(world).nextTurn = undefined;
  const answerer = answererFor(question);
  conversation.summary ||= answerer.topic;
  if (nextTurn === 'silence') return;

  await pause(300);
  const states = answerer.thinking;
  announce(world, conversation, { type: 'thinking', clientKey, status: states[0] ?? '', states });
  await pause(THINKING_MS * states.length);

  const reply = nextTurn === 'error' ? undefined : replyOf(answerer, question);
  // A forced error and an answerer that throws or returns nothing all end here, after the thinking
  // phase.
  if (!reply) {
    postMessage(world, conversation, { type: 'outbound', subtype: 'ai', body: '', isError: true });
    return;
  }

  const filler = '\n\nHere is one more line of a long answer, with **bold words** in it.';
  const body = nextTurn === 'long' ? reply.text + filler.repeat(LONG_ANSWER_LINES) : reply.text;
  const messageId = randomUUID();
  const chunks = chunksOf(body);
  const order = [...chunks.keys()];
  for (const seq of nextTurn === 'scramble' ? scramble(order) : order) {
    // With 5 chunks, 0, 1 and 2 go out and the turn stops at 3, since 3 >= 2.5. No whole message
    // follows.
    if (nextTurn === 'stall' && seq >= chunks.length / 2) return;
    announce(world, conversation, { type: 'answer_partial', messageId, seq, delta: chunks[seq] ?? '' });
    await pause(CHUNK_MS);
  }
  postMessage(world, conversation, { messageId, type: 'outbound', subtype: 'ai', body, cards: reply.cards });
  if (reply.escalation) await escalate(world, conversation, reply.escalation, pause);
}
