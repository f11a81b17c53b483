/*
 * Serves realtime channels over a WebSocket. Each frame is parsed into commands, which are
 * answered in order; a client has to connect with a token before it can refresh, subscribe or
 * unsubscribe. Subscribing adds a listener to the shared channel, and publications then flow
 * through push, which checks the session again each time. Closing the socket stops the pings and
 * removes the listeners.
 */
import { randomUUID } from 'node:crypto';
import type { WebSocket } from 'ws';
import { z } from 'zod';
import type { SocketContext, SocketService } from '../../kit/socket.ts';
import { readToken } from '../identity/jwt.ts';
import { memberOf } from '../identity/member-of.ts';
import { channelOf, maySubscribe, missedSince, type Publication } from './channels.ts';

const PING_SECONDS = 25;

/**
 * Sent as replies, which leave the connection open; the close codes below end it.
 */
const ERRORS = {
  permissionDenied: { code: 103, message: 'permission denied' },
  methodNotFound: { code: 104, message: 'method not found' },
  alreadySubscribed: { code: 105, message: 'already subscribed' },
  tokenExpired: { code: 109, message: 'token expired' },
};

/** The client reconnects after codes below 3500 and gives up after the others. */
const CLOSE_CODES = { shutdown: 3001, expired: 3005, 'no pong': 3012, 'invalid token': 3500, 'bad request': 3501 };

const credentials = z.object({ token: z.string().default('') });
const subscription = z.object({
  channel: z.string(),
  recover: z.boolean().default(false),
  epoch: z.string().default(''),
  offset: z.int().default(0),
});
/**
 * Unknown keys are dropped in parsing, so a command with an id but no known method still gets
 * through and is answered with methodNotFound.
 */
const command = z.object({
  id: z.int().optional(),
  connect: credentials.optional(),
  refresh: credentials.optional(),
  subscribe: subscription.optional(),
  unsubscribe: z.object({ channel: z.string() }).optional(),
});

type Command = z.infer<typeof command>;

/** One frame holds one command a line. */
function parseFrame(frame: string): Command[] | null {
  // One bad line rejects the whole frame, and none of its commands run. Blank lines are skipped.
  try {
    return frame
      .split('\n')
      .filter(Boolean)
      .map((line) => command.parse(JSON.parse(line)));
  } catch {
    return null;
  }
}

/** One client, speaking the JSON protocol of the `centrifuge` package. */
class Connection {
  private readonly id = randomUUID();
  /**
   * By channel name; it also tells which channels this client is subscribed to.
   */
  private readonly unsubscribers = new Map<string, () => void>();
  private token = '';
  /**
   * Empty until the client has connected.
   */
  private memberId = '';
  private isAwaitingPong = false;

  constructor(
    private readonly socket: WebSocket,
    private readonly context: SocketContext,
    private readonly pingSeconds: number,
  ) {
    // Without `unref` the timer would keep the process running.
    const pings = setInterval(() => this.ping(), pingSeconds * 1000).unref();
    socket.on('message', (frame) => this.receive(String(frame)));
    socket.on('error', () => socket.terminate());
    // The channels outlive the connection, so listeners left behind would go on pushing to a
    // closed socket.
    socket.on('close', () => {
      clearInterval(pings);
      for (const unsubscribe of this.unsubscribers.values()) unsubscribe();
    });
  }

  /**
   * Returns undefined so that a handler can return the call directly, which tells receive to stop.
   */
  close(reason: keyof typeof CLOSE_CODES): undefined {
    this.socket.close(CLOSE_CODES[reason], reason);
  }

  private send(message: object) {
    if (this.socket.readyState === this.socket.OPEN) this.socket.send(JSON.stringify(message));
  }

  /** Checked at every push, so that a session that has ended hears nothing more. */
  private push(message: object) {
    if (memberOf(this.token, this.context.world, this.context.now())) this.send(message);
    else this.close('expired');
  }

  /**
   * With pings every 25 seconds, one sent at 25 that has no pong by 50 closes the connection. The
   * empty object is the ping.
   */
  private ping() {
    if (this.isAwaitingPong) return this.close('no pong');
    this.isAwaitingPong = true;
    this.push({});
  }

  private receive(frame: string) {
    const commands = parseFrame(frame);
    if (!commands) return this.close('bad request');
    for (const next of commands) {
      // A pong is the only command without an id.
      if (next.id === undefined) {
        this.isAwaitingPong = false;
        continue;
      }
      const reply = this.reply(next);
      // The connection is closing, so the rest of the frame is dropped.
      if (!reply) return;
      this.send({ id: next.id, ...reply });
    }
  }

  /** Undefined when the command closed the connection. */
  private reply({ connect, refresh, subscribe, unsubscribe }: Command): object | undefined {
    if (connect) return this.memberId ? this.close('bad request') : this.authenticate('connect', connect.token);
    // Connecting comes first, and only once; anything else is a protocol error that closes the
    // connection.
    if (!this.memberId) return this.close('bad request');
    if (refresh) return this.authenticate('refresh', refresh.token);
    if (subscribe) return this.subscribe(subscribe);
    if (!unsubscribe) return { error: ERRORS.methodNotFound };
    // Leaving a channel that was never joined succeeds too.
    this.unsubscribers.get(unsubscribe.channel)?.();
    this.unsubscribers.delete(unsubscribe.channel);
    return { unsubscribe: {} };
  }

  private authenticate(method: 'connect' | 'refresh', token: string) {
    const now = this.context.now();
    // Read as of 1970, to tell an expired token from a forged one.
    const claims = readToken(token, 'access', new Date(0));
    if (!claims) return this.close('invalid token');
    // `exp` is in seconds, the clock in milliseconds.
    const secondsLeft = claims.exp - now.getTime() / 1000;
    // An expired token gets an error and not a close, so the client can try again with a new one
    // on the same connection.
    if (secondsLeft <= 0) return { error: ERRORS.tokenExpired };

    const memberId = memberOf(token, this.context.world, now);
    // The session must still be valid, and a refresh can't switch to another member: the
    // subscriptions were allowed for the first one.
    if (!memberId || (this.memberId && memberId !== this.memberId)) return this.close('invalid token');
    this.memberId = memberId;
    this.token = token;
    // The client refreshes when `ttl` runs out, which has to be before the token does.
    const ttl = Math.max(1, Math.floor(secondsLeft * 0.6));
    // With 900 seconds left `ttl` is 540; with one second left it would round down to 0 and is
    // raised to 1.
    return { [method]: { client: this.id, expires: true, ttl, ping: this.pingSeconds, pong: true } };
  }

  private subscribe({ channel: name, recover, ...since }: z.infer<typeof subscription>) {
    if (!memberOf(this.token, this.context.world, this.context.now())) return this.close('expired');
    if (!maySubscribe(this.memberId, name)) return { error: ERRORS.permissionDenied };
    // A second listener would replace the first one's unsubscriber, and the first could then never
    // be removed.
    if (this.unsubscribers.has(name)) return { error: ERRORS.alreadySubscribed };

    const channel = channelOf(this.context.world, name);
    const listener = (pub: Publication) => this.push({ push: { channel: name, pub } });
    // Nothing here awaits, so no publication can slip in between adding the listener and reading
    // the history: each one is either among the missed or pushed later.
    channel.listeners.add(listener);
    this.unsubscribers.set(name, () => channel.listeners.delete(listener));

    // Null when recovery wasn't asked for or the history has a gap. `recovered` is then false,
    // which tells the client that it may have missed something.
    const missed = recover ? missedSince(channel, since) : null;
    return {
      subscribe: {
        recoverable: true,
        epoch: channel.epoch,
        offset: channel.offset,
        was_recovering: recover,
        recovered: missed !== null,
        publications: missed ?? [],
      },
    };
  }
}

export function createRealtimeSocket(pingSeconds = PING_SECONDS): Required<SocketService> {
  const connections = new Set<Connection>();
  return {
    accept(socket, context) {
      const connection = new Connection(socket, context, pingSeconds);
      connections.add(connection);
      socket.on('close', () => connections.delete(connection));
    },
    reset() {
      // The client reconnects after this code. Each connection leaves the set when its socket
      // reports the close.
      for (const connection of connections) connection.close('shutdown');
    },
  };
}

export const realtimeSocket = createRealtimeSocket();
