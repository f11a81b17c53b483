import { areStandInsEnabled, PartnerUnavailableError } from '@platform/stand-in';
import { Centrifuge } from 'centrifuge';
import type { DocumentListener, LiveDocuments, LiveDocumentsConfig } from './types';

interface Snapshot {
  path: string;
  /** Higher for a newer one. */
  version: number;
  documents: unknown[];
}

interface Listener extends DocumentListener {
  path: string;
  version: number;
}

const unavailable = () => new PartnerUnavailableError('The live check');

/**
 * A stand-in over the local service: snapshots come by HTTP, changes over its socket. The connection is open while
 * something listens.
 */
export function connectLiveDocuments(config: LiveDocumentsConfig): LiveDocuments {
  const { apiHost, socketUrl, memberId, getToken } = config;
  const listeners = new Set<Listener>();
  let client: Centrifuge | undefined;

  async function request(method: 'GET' | 'PATCH', query: string, body?: object) {
    const headers = { Authorization: `Bearer ${await getToken()}`, 'Content-Type': 'application/json' };
    const response = await fetch(`${apiHost}/live-documents${query}`, { method, headers, body: JSON.stringify(body) });
    if (!response.ok)
      throw Object.assign(new Error('The document store refused the request'), { code: response.status });
    return response;
  }

  function deliver(listener: Listener, { version, documents }: Snapshot) {
    // A snapshot that was asked for before a change may arrive after it.
    if (!listeners.has(listener) || version < listener.version) return;
    listener.version = version;
    listener.onDocuments(documents);
  }

  async function read(listener: Listener) {
    try {
      const response = await request('GET', `?path=${encodeURIComponent(listener.path)}`);
      deliver(listener, (await response.json()) as Snapshot);
    } catch (failure) {
      if (listeners.has(listener)) listener.onError?.(failure as Error);
    }
  }

  function connect() {
    client = new Centrifuge(socketUrl, { getToken }).on('error', () => {});
    client
      .newSubscription(`documents#${memberId}`)
      .on('error', () => {})
      // Also after a lost connection, when changes may have been missed.
      .on('subscribed', () => {
        for (const listener of listeners) void read(listener);
      })
      .on('publication', ({ data }) => {
        for (const listener of listeners) if (listener.path === data.path) deliver(listener, data);
      })
      .subscribe();
    client.connect();
  }

  return {
    listen(path, handlers) {
      const listener = { ...handlers, path, version: -1 };
      if (!areStandInsEnabled()) {
        handlers.onError?.(unavailable());
        return () => {};
      }
      listeners.add(listener);
      void read(listener);
      if (!client) connect();
      return () => {
        listeners.delete(listener);
        if (listeners.size > 0) return;
        client?.disconnect();
        client = undefined;
      };
    },

    async update(path, fields) {
      if (!areStandInsEnabled()) throw unavailable();
      await request('PATCH', '', { path, fields });
    },
  };
}
