import type { UpdateEligibility } from './update-targeting';

const MOST_ENTRIES = 50;

/** Evaluations by screen, member and metadata, each good for a while. */
export class EligibilityCache {
  private readonly entries = new Map<string, { result: UpdateEligibility; timestamp: number }>();

  constructor(private readonly ttlMs: number) {}

  get(key: string): UpdateEligibility | undefined {
    const entry = this.entries.get(key);
    return entry && Date.now() - entry.timestamp < this.ttlMs ? entry.result : undefined;
  }

  set(key: string, result: UpdateEligibility) {
    this.entries.delete(key);
    this.entries.set(key, { result, timestamp: Date.now() });
    if (this.entries.size > MOST_ENTRIES) this.prune();
  }

  /** A map keeps the order of writing, so the oldest come first. */
  private prune() {
    for (const key of this.entries.keys()) {
      if (this.entries.size <= MOST_ENTRIES) return;
      this.entries.delete(key);
    }
  }
}
