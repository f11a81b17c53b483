import { getApiHosts } from '@core/services/config/hosts';
import { Centrifuge, type DisconnectedContext, type SubscribedContext, type Subscription } from 'centrifuge';
import { captureException, type Span, startSpan } from '../tracing';
import type { ConciergeAuth } from '../types';
import { safeLogger } from '../utilities/log';
import {
  backoffDelay,
  type ChannelErrorEvent,
  getCentrifugoUrl,
  isRecoverableCentrifugeError,
  parseJwtSub,
  wrapCentrifugeError,
} from './protocol';

const CONNECTION_WAIT_MS = 10_000;
/** The longest pause between two tries. Only browsers tell the protocol client that the connection is back. */
const CONNECT_INTERVAL_MS = 5000;
const MAX_RECONNECT_ATTEMPTS = 10;
const MAX_SUBSCRIPTION_RETRIES = 5;
/** A connection that the server ends sooner than this doesn't count as a recovery. */
const STABLE_CONNECTION_MS = 5000;

const UNAUTHORIZED_CODES = [1, 3500];
/** A bad request and a forced disconnect: connecting again would end the same way. */
const FINAL_CODES = [3501, 3503];

export interface CentrifugoConfig {
  auth: ConciergeAuth;
  getToken: () => Promise<string>;
  onPublication: (data: unknown) => void;
  /** `wasRecovering` is false for a subscription that knows nothing of what was published before it. */
  onOpen?: (context: { wasRecovering: boolean }) => void;
  onClose?: (code: number, reason: string, final: boolean) => void;
  onError: (error: Error) => void;
  onUnrecoverableError?: (error: Error, details: { reason: string }) => void;
  onRecoveryFailed?: () => void;
  onSubscriptionStateChange?: (state: 'subscribing' | 'subscribed' | 'unsubscribed' | 'error') => void;
}

type Timeout = ReturnType<typeof setTimeout>;

/** One connection and one subscription to the member's channel, kept alive with bounded retries. */
export class CentrifugoWebSocket {
  private static instanceCounter = 0;
  static readonly TOKEN_REFRESH_RETRY_DELAYS = [0, 1000, 2000];

  private client?: Centrifuge;
  private subscription?: Subscription;
  private intentionalDisconnect = false;
  private reconnectAttempts = 0;
  private reconnectTimeout?: Timeout;
  private subscriptionRetryCount = 0;
  private subscriptionRetryTimeout?: Timeout;
  private tokenRefreshRetryCount = 0;
  private lastConnectedAt = 0;
  private readonly state = { isConnected: false, reconnectAttempts: 0, error: null as Error | null };
  private readonly instanceId = `centrifugo-ws-${++CentrifugoWebSocket.instanceCounter}`;
  private currentToken: string;
  readonly channel: string;

  constructor(private readonly config: CentrifugoConfig) {
    const { accessToken, zelkMemberId, merchantGroupCatalogId } = config.auth;
    const memberId = zelkMemberId ?? parseJwtSub(accessToken);
    if (!memberId) {
      throw new Error("Unable to extract zelkMemberId from JWT token. Ensure the token contains a 'sub' claim.");
    }
    this.currentToken = accessToken;
    this.channel = `${merchantGroupCatalogId ? `merchant:${merchantGroupCatalogId}` : 'zelk_user'}:concierge#${memberId}`;
  }

  /** Also starts over after the client has given up. */
  connect(): void {
    this.intentionalDisconnect = false;
    this.reconnectAttempts = 0;
    this.subscriptionRetryCount = 0;
    this.tokenRefreshRetryCount = 0;
    if (!this.client) {
      this.client = this.createClient();
      this.subscription = this.createSubscription(this.client);
    }
    this.subscription?.subscribe();
    this.client.connect();
  }

  scheduleReconnect(): void {
    if (this.reconnectTimeout) return;
    if (this.reconnectAttempts >= MAX_RECONNECT_ATTEMPTS) {
      this.giveUp('Max reconnect attempts reached', 'max_reconnect_attempts');
      return;
    }
    const delay = backoffDelay(this.reconnectAttempts);
    const attempt = { reconnect_attempt: this.reconnectAttempts + 1, max_attempts: MAX_RECONNECT_ATTEMPTS };
    this.trace('websocket.reconnect', 'WebSocket Reconnect', { ...attempt, delay_ms: delay }, (span) => {
      this.log('Scheduling reconnect', { delay });
      span.setAttribute('reconnect_scheduled', Boolean(this.client));
      this.reconnectTimeout = setTimeout(() => {
        this.reconnectTimeout = undefined;
        this.reconnectAttempts += 1;
        this.state.reconnectAttempts = this.reconnectAttempts;
        this.client?.connect();
      }, delay);
    });
  }

  scheduleResubscribe(): void {
    if (this.subscriptionRetryTimeout) return;
    if (this.subscriptionRetryCount >= MAX_SUBSCRIPTION_RETRIES) {
      this.giveUp('Max subscription retries reached', 'max_subscription_retries');
      return;
    }
    const delay = backoffDelay(this.subscriptionRetryCount);
    this.log('Scheduling resubscribe', { delay });
    this.subscriptionRetryTimeout = setTimeout(() => {
      this.subscriptionRetryTimeout = undefined;
      this.subscriptionRetryCount += 1;
      this.subscription?.subscribe();
    }, delay);
  }

  disconnect(): void {
    this.intentionalDisconnect = true;
    const { client, subscription } = this;
    const facts = { client_state: client?.state ?? 'no client', has_subscription: Boolean(subscription) };
    this.trace('websocket.disconnect', 'WebSocket Disconnect', { ...facts, intentional: true }, (span) => {
      this.log('Disconnecting');
      this.cancelReconnect();
      this.cancelResubscribe();
      this.lastConnectedAt = 0;
      if (subscription) {
        subscription.unsubscribe();
        // An emitter without an error listener throws, and a request in flight may still fail.
        subscription.removeAllListeners().on('error', () => {});
        client?.removeSubscription(subscription);
        this.subscription = undefined;
        span.setAttribute('unsubscribed', true);
      }
      if (client) {
        client.disconnect();
        client.removeAllListeners().on('error', () => {});
        this.client = undefined;
        span.setAttribute('client_disconnected', true);
      }
      Object.assign(this.state, { isConnected: false, error: null });
      span.setAttribute('disconnect_successful', true);
    });
  }

  getState() {
    return { ...this.state };
  }

  getClientState() {
    return this.client?.state ?? null;
  }

  updateToken(token: string): void {
    this.currentToken = token;
    this.log('Token updated', { hasGetTokenCallback: Boolean(this.config.getToken) });
  }

  async waitForConnection(): Promise<void> {
    const { client } = this;
    if (this.state.isConnected && client?.state === 'connected') return;
    if (client?.state !== 'connecting') throw new Error('No connection in progress');
    await new Promise<void>((resolve, reject) => {
      const finish = (error?: unknown) => {
        clearTimeout(timer);
        client.off('connected', onConnected).off('error', onError);
        if (error) reject(error);
        else resolve();
      };
      const onConnected = () => finish();
      const onError = ({ error }: ChannelErrorEvent) => finish(error);
      const timer = setTimeout(() => finish(new Error('Connection timeout')), CONNECTION_WAIT_MS);
      client.on('connected', onConnected).on('error', onError);
    });
  }

  private createClient(): Centrifuge {
    const url = getCentrifugoUrl(getApiHosts().apiHost);
    return new Centrifuge(url, {
      token: this.currentToken,
      getToken: () => this.supplyToken(),
      maxReconnectDelay: CONNECT_INTERVAL_MS,
    })
      .on('connected', ({ client }) => this.handleConnected(client))
      .on('connecting', () => {
        this.state.isConnected = false;
      })
      .on('disconnected', (context) => this.handleDisconnected(context))
      .on('error', (event) => this.handleClientError(event));
  }

  private createSubscription(client: Centrifuge): Subscription {
    const { onPublication, onSubscriptionStateChange } = this.config;
    return client
      .newSubscription(this.channel, { recoverable: true })
      .on('publication', ({ data }) => onPublication(data))
      .on('subscribing', ({ code, reason }) => {
        this.log('Subscribing to channel', { code, reason });
        onSubscriptionStateChange?.('subscribing');
      })
      .on('subscribed', (context) => this.handleSubscribed(context))
      .on('unsubscribed', ({ code, reason }) => {
        this.log('Unsubscribed from channel', { code, reason, intentional: this.intentionalDisconnect });
        onSubscriptionStateChange?.('unsubscribed');
        if (code !== 0 && !this.intentionalDisconnect) this.scheduleResubscribe();
      })
      .on('error', (event) => this.handleSubscriptionError(event));
  }

  private async supplyToken(): Promise<string> {
    this.log('getToken called by Centrifuge client');
    const startedAt = Date.now();
    try {
      const token = await this.config.getToken();
      this.currentToken = token;
      this.log('getToken returned fresh token', { tokenLength: token.length, durationMs: Date.now() - startedAt });
      return token;
    } catch (failure) {
      const error = failure instanceof Error ? failure : new Error(String(failure));
      this.logError('getToken failed', { errorMessage: error.message, durationMs: Date.now() - startedAt });
      throw error;
    }
  }

  private handleConnected(client: string) {
    const attributes = { client, reconnect_attempts: this.reconnectAttempts };
    this.trace('websocket.connected', 'WebSocket Connected', attributes, (span) => {
      this.log('Connected to Centrifugo');
      Object.assign(this.state, { isConnected: true, error: null });
      this.lastConnectedAt = Date.now();
      this.tokenRefreshRetryCount = 0;
      this.cancelReconnect();
      span.setAttribute('connection_successful', true);
    });
  }

  /** The protocol client comes back by itself after a lost transport. This event means that it won't. */
  private handleDisconnected({ code, reason }: DisconnectedContext) {
    this.state.isConnected = false;
    if (this.intentionalDisconnect) return;
    this.log('Disconnected', { code, reason });
    const wasStable = this.lastConnectedAt > 0 && Date.now() - this.lastConnectedAt >= STABLE_CONNECTION_MS;
    this.lastConnectedAt = 0;
    if (UNAUTHORIZED_CODES.includes(code)) this.retryWithFreshToken();
    else if (FINAL_CODES.includes(code) && !wasStable) this.giveUp(`Disconnected: ${reason}`, 'server_disconnect');
    else this.scheduleReconnect();
  }

  private retryWithFreshToken() {
    const delay = CentrifugoWebSocket.TOKEN_REFRESH_RETRY_DELAYS[this.tokenRefreshRetryCount];
    if (delay === undefined) {
      this.giveUp('The token was refused', 'auth_expired');
      return;
    }
    this.tokenRefreshRetryCount += 1;
    clearTimeout(this.reconnectTimeout);
    this.reconnectTimeout = setTimeout(() => {
      this.reconnectTimeout = undefined;
      // Without a token the protocol client asks for one.
      this.client?.setToken('');
      this.client?.connect();
    }, delay);
  }

  private handleClientError(event: ChannelErrorEvent) {
    const error = wrapCentrifugeError(event, 'Centrifuge error');
    const facts = { message: error.message, code: error.code, type: error.type };
    if (isRecoverableCentrifugeError(error)) {
      this.log('Recoverable error — auto-recovering', facts);
      return;
    }
    this.logError('Centrifuge error (non-recoverable)', facts);
    this.state.error = error;
    this.notifyUnrecoverable(error, 'client_error');
  }

  private handleSubscribed({ wasRecovering, recovered }: SubscribedContext) {
    const facts = { was_recovering: wasRecovering, recovered, subscription_retry_count: this.subscriptionRetryCount };
    this.trace('websocket.subscribe', 'WebSocket Subscribe', facts, (span) => {
      this.log('Subscribed to channel');
      this.cancelResubscribe();
      this.config.onOpen?.({ wasRecovering });
      this.config.onSubscriptionStateChange?.('subscribed');
      if (wasRecovering && !recovered) {
        this.log('Recovery failed — notifying provider to refetch');
        span.setAttribute('recovery_failed', true);
        this.config.onRecoveryFailed?.();
      }
      span.setAttribute('subscription_successful', true);
    });
  }

  private handleSubscriptionError(event: ChannelErrorEvent) {
    const error = wrapCentrifugeError(event, 'Centrifuge subscription error');
    this.logError('Subscription error', { message: error.message, code: error.code });
    if (isRecoverableCentrifugeError(error)) return;
    this.config.onSubscriptionStateChange?.('error');
    captureException(error, {
      tags: {
        'concierge.component': 'websocket',
        'concierge.action': 'subscription_error',
        ...(error.code !== undefined && { 'concierge.code': String(error.code) }),
        ...(event.type && { 'concierge.type': event.type }),
      },
    });
  }

  private notifyUnrecoverable(error: Error, reason: string) {
    if (this.config.onUnrecoverableError) this.config.onUnrecoverableError(error, { reason });
    else this.config.onError(error);
  }

  private giveUp(message: string, reason: string) {
    this.logError(message);
    this.notifyUnrecoverable(new Error(message), reason);
    this.config.onClose?.(0, message, true);
  }

  private cancelReconnect() {
    clearTimeout(this.reconnectTimeout);
    this.reconnectTimeout = undefined;
    this.reconnectAttempts = 0;
    this.state.reconnectAttempts = 0;
  }

  private cancelResubscribe() {
    clearTimeout(this.subscriptionRetryTimeout);
    this.subscriptionRetryTimeout = undefined;
    this.subscriptionRetryCount = 0;
  }

  private trace(
    op: string,
    name: string,
    facts: Record<string, string | number | boolean>,
    work: (span: Span) => void,
  ) {
    startSpan({ op, name, attributes: { 'concierge.component': 'websocket', channel: this.channel, ...facts } }, work);
  }

  private details(facts?: object) {
    return { instanceId: this.instanceId, ...facts, timestamp: new Date().toISOString() };
  }

  private log(message: string, facts?: object) {
    safeLogger.log(`[CentrifugoWebSocket] ${message}`, this.details(facts));
  }

  private logError(message: string, facts?: object) {
    safeLogger.error(`[CentrifugoWebSocket] ${message}`, this.details(facts));
  }
}
