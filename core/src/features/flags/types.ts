/** One flag as the flag service delivers it. */
export interface FlagToggle {
  /** Words joined by "." and "-": `app.passkey-auth-killswitch`. */
  name: string;
  enabled: boolean;
  variant?: FlagVariant;
  /** The flag wants to know who got which variant. */
  impression_data?: boolean;
}

export interface FlagVariant {
  name: string;
  enabled: boolean;
  payload?: { type: string; value: string };
}

/** A variant as screens read it, its payload already parsed. */
export interface FeatureVariant {
  name: string;
  enabled: boolean;
  payload: { type: string; value?: unknown };
  impressionData?: boolean;
}
