import { isAbortError } from '@core/services/errors/error-checks';
import type { HotelAvailability, HotelPriceDetails } from '@travel/hotels/types';

/** Null means that the hotel has no room, undefined that its price didn't load. */
type Rate = HotelPriceDetails | null | undefined;

/** A hotel without an entry is still being priced. */
export type RatesByHotel = ReadonlyMap<string, Rate>;

interface PendingRequest {
  abort: () => void;
  unwrap: () => Promise<HotelAvailability[]>;
  /** Forgets the cached answer. */
  unsubscribe: () => void;
}

interface SearchToPrice {
  hotelIds: string[];
  request: (hotelIds: string[]) => PendingRequest;
  onError: (error: unknown, hotelIdCount: number) => void;
}

/** Few enough that the first prices show soon. */
const BATCH_SIZE = 4;
const MAX_PENDING = 3;

/** What belongs to one search. An answer for an earlier one finds that its generation is no longer the current. */
interface Generation {
  rates: Map<string, Rate>;
  askedIds: Set<string>;
  pending: Set<PendingRequest>;
}

const newGeneration = (): Generation => ({ rates: new Map(), askedIds: new Set(), pending: new Set() });

/** Asks for the prices of a search's hotels in batches, and drops what arrives after the next search began. */
export class HotelRates {
  private generation = newGeneration();
  private search?: SearchToPrice;
  private snapshot: RatesByHotel = new Map();
  private readonly listeners = new Set<() => void>();

  subscribe = (listener: () => void) => {
    this.listeners.add(listener);
    return () => {
      this.listeners.delete(listener);
    };
  };

  /** A new map whenever a batch has arrived. */
  getSnapshot = () => this.snapshot;

  /** Returns a function that ends the search. */
  startSearch(search: SearchToPrice): () => void {
    this.reset();
    const { generation } = this;
    this.search = search;
    this.loadAll(search);
    return () => {
      if (generation === this.generation) this.reset();
    };
  }

  /** Asks again for the prices that didn't load. */
  retryFailed() {
    const { rates } = this.generation;
    const hotelIds = [...rates.keys()].filter((id) => rates.get(id) === undefined);
    if (!this.search || hotelIds.length === 0) return;
    for (const id of hotelIds) rates.delete(id);
    this.publish();
    this.loadAll({ ...this.search, hotelIds });
  }

  private loadAll({ hotelIds, request, onError }: SearchToPrice) {
    const { generation } = this;
    const batches = Array.from({ length: Math.ceil(hotelIds.length / BATCH_SIZE) }, (_, index) =>
      hotelIds.slice(index * BATCH_SIZE, (index + 1) * BATCH_SIZE),
    );
    const work = async () => {
      for (let batch = batches.shift(); batch && generation === this.generation; batch = batches.shift()) {
        await this.load(generation, batch, request, onError);
      }
    };
    for (let worker = 0; worker < MAX_PENDING; worker += 1) void work();
  }

  private reset() {
    const { pending } = this.generation;
    this.generation = newGeneration();
    for (const request of pending) request.abort();
    if (this.snapshot.size > 0) this.publish();
  }

  private async load(
    generation: Generation,
    hotelIds: string[],
    request: SearchToPrice['request'],
    onError: SearchToPrice['onError'],
  ) {
    const { rates, askedIds, pending } = generation;
    const ids = hotelIds.filter((id) => !askedIds.has(id));
    if (ids.length === 0) return;
    for (const id of ids) askedIds.add(id);
    const answer = request(ids);
    pending.add(answer);
    try {
      const availability = await answer.unwrap();
      if (generation !== this.generation) return;
      for (const { hotelId, lowestRate } of availability) rates.set(hotelId, lowestRate);
      this.settle(rates, ids, null);
    } catch (error) {
      if (generation !== this.generation || isAbortError(error)) return;
      this.settle(rates, ids, undefined);
      onError(error, ids.length);
    } finally {
      pending.delete(answer);
      answer.unsubscribe();
      for (const id of ids) askedIds.delete(id);
    }
  }

  private settle(rates: Generation['rates'], ids: string[], rate: null | undefined) {
    for (const id of ids) if (!rates.has(id)) rates.set(id, rate);
    this.publish();
  }

  private publish() {
    this.snapshot = new Map(this.generation.rates);
    for (const listener of this.listeners) listener();
  }
}
