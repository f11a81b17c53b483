import { getApiHosts } from '@core/services/config/hosts';
import { sessionReplay } from '@platform/session-replay';
import { useEffect } from 'react';

export const FsEventType = {
  CLICK: 'custom:click',
  VIEW: 'custom:view',
  SUCCESS: 'custom:success',
  ERROR: 'custom:error',
} as const;
export type FsEventType = (typeof FsEventType)[keyof typeof FsEventType];

export const FsEventFeatureName = {
  ZELK_CAR_SERVICE: 'zelk-car-service',
  EQUINOX: 'equinox',
  FITNESS: 'fitness',
  MAP: 'map',
  PARKING: 'parking',
  RAKUTEN: 'rakuten',
  VELLORA: 'vellora',
  LYFT: 'lyft',
  PHARMACY: 'pharmacy',
  GIFT_CARDS: 'gift-cards',
  STOREFRONT: 'storefront',
} as const;

type Values = Record<string, unknown>;

export interface FsEventPayload {
  featureName: string;
  eventType: FsEventType;
  /** Kind and object: "button-pressed/register-car". */
  eventName: string;
  componentName: string;
  metadata: Values;
  context: Values | undefined;
}

type Send = (eventType: FsEventType, payload: FsEventPayload) => unknown;
type Log = (eventName: string, metadata?: Values) => FsEventPayload;

const isPlainRecord = (value: unknown): value is Values =>
  typeof value === 'object' && value !== null && Object.getPrototypeOf(value) === Object.prototype;

function merge(into: Values, values: Values): Values {
  const merged = { ...into };
  for (const [key, value] of Object.entries(values)) {
    const old = merged[key];
    merged[key] = isPlainRecord(value) && isPlainRecord(old) ? merge(old, value) : value;
  }
  return merged;
}

/** Sends one custom event to the session-replay service. */
export const fsEvent = (name: string, properties: object) => sessionReplay.event(name, { ...properties });

/** Gives every event of a feature the same shape, with a context that all of them share. */
export class FsEvent {
  context: Values | undefined;

  constructor(readonly logger: Send) {}

  static create(logger: Send) {
    return new FsEvent(logger);
  }

  log(eventType: FsEventType, featureName: string, componentName: string, eventName: string, metadata: Values = {}) {
    const payload = { featureName, eventType, eventName, componentName, metadata, context: this.context };
    this.logger(eventType, payload);
    return payload;
  }

  click(featureName: string, componentName: string, eventName: string, metadata?: Values) {
    return this.log(FsEventType.CLICK, featureName, componentName, eventName, metadata);
  }

  view(featureName: string, componentName: string, eventName: string, metadata?: Values) {
    return this.log(FsEventType.VIEW, featureName, componentName, eventName, metadata);
  }

  success(featureName: string, componentName: string, eventName: string, metadata?: Values) {
    return this.log(FsEventType.SUCCESS, featureName, componentName, eventName, metadata);
  }

  error(featureName: string, componentName: string, eventName: string, metadata?: Values) {
    return this.log(FsEventType.ERROR, featureName, componentName, eventName, metadata);
  }

  /** The four calls with feature and component filled in. */
  for(featureName: string, componentName: string): Record<'click' | 'view' | 'success' | 'error', Log> {
    return {
      click: (eventName, metadata) => this.click(featureName, componentName, eventName, metadata),
      view: (eventName, metadata) => this.view(featureName, componentName, eventName, metadata),
      success: (eventName, metadata) => this.success(featureName, componentName, eventName, metadata),
      error: (eventName, metadata) => this.error(featureName, componentName, eventName, metadata),
    };
  }

  updateContext(values: Values) {
    this.context = merge(this.context ?? {}, values);
    return this;
  }

  removeContext(key: string) {
    if (!this.context) return this;
    const { [key]: _removed, ...rest } = this.context;
    this.context = rest;
    return this;
  }

  resetContext() {
    this.context = undefined;
    return this;
  }
}

/** A feature's own logger. Only production sends its events. */
export const createFeatureEvents = () =>
  FsEvent.create((name, payload) => getApiHosts().isProd && fsEvent(name, payload));

/** Sends one event when the screen first opens, with the values of that moment. */
export function useSetFsEventPageMount(eventName: string, properties: object): void {
  useEffect(() => {
    fsEvent(eventName, properties);
  }, []);
}
