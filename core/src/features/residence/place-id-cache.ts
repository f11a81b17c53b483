const MOST_KEPT = 100;
const texts = new Map<string, string>();

/** Place details by place id. Kept for this run of the app only: a home's address is the member's own affair. */
export const googlePlaceIdCache = {
  async get(key: string): Promise<string | undefined> {
    return texts.get(key);
  },
  async set(key: string, text: string): Promise<void> {
    texts.delete(key);
    texts.set(key, text);
    const oldest = texts.keys().next().value;
    if (texts.size > MOST_KEPT && oldest !== undefined) texts.delete(oldest);
  },
  async remove(key: string): Promise<void> {
    texts.delete(key);
  },
};
