import { getValueByPath } from '@core/services/utilities/value-by-path';
import { createContext, useContext, useMemo } from 'react';
import { OfferBlockVariant } from './display-types';
import { PLX_ROUTING_TABLE } from './routing-table';
import type { PlxOffer, ValueType, ZelkCategory } from './types';

/** "CURRENT_PLX" follows the offer's own link; "MAP_PDP" opens its merchant's page. */
export type PlxMainRoute = 'CURRENT_PLX' | 'MAP_PDP';
export type PlxChinRoute = 'CONCIERGE';
export type PlxEntityType = Exclude<OfferBlockVariant, 'MIXED'>;

/** Both by platform. */
interface RouteMaps {
  main: Record<string, PlxMainRoute>;
  chin?: Record<string, PlxChinRoute | null>;
}

export interface PlxRouteEntry extends RouteMaps {
  valueTypeOverrides?: Partial<Record<ValueType, RouteMaps>>;
}

export interface ConciergeCondition {
  /** A dotted path. */
  field: string;
  exists?: boolean;
  equals?: unknown;
  notEquals?: unknown;
}

export interface ConciergePayload {
  variant: string;
  when?: ConciergeCondition | ConciergeCondition[] | null;
  /** Serves when no entry of the wanted variant matches. */
  default?: boolean;
  /** The facts to hand over. */
  fields: unknown[];
  prompts: unknown[];
}

interface CategoryRouting {
  routing: Partial<Record<PlxEntityType, PlxRouteEntry>>;
  conciergePayload?: ConciergePayload[];
}

export interface PlxRoutingTable {
  categoryRouting: Partial<Record<ZelkCategory, CategoryRouting>>;
}

export interface PlxRoute {
  main?: PlxMainRoute;
  chin: PlxChinRoute | null;
}

export interface PlxRouteQuery {
  category?: ZelkCategory;
  entityType: PlxEntityType;
  platform: string;
  valueType?: ValueType;
}

export function getPlxRouting(
  { category, entityType, platform, valueType }: PlxRouteQuery,
  { categoryRouting }: PlxRoutingTable = PLX_ROUTING_TABLE,
): PlxRoute {
  const entry = category && categoryRouting[category]?.routing?.[entityType];
  if (!entry) return { main: 'CURRENT_PLX', chin: null };
  const override = valueType && entry.valueTypeOverrides?.[valueType];
  return {
    main: (override || entry).main[platform],
    chin: override?.chin?.[platform] ?? entry.chin?.[platform] ?? null,
  };
}

/** The form that cards use: a value type changes the main route, never the chin's. */
export const getPlxCardRouting = (query: PlxRouteQuery, table?: PlxRoutingTable): PlxRoute => ({
  main: getPlxRouting(query, table).main,
  chin: getPlxRouting({ ...query, valueType: undefined }, table).chin,
});

export const usePlxRouting = ({ category, entityType, platform, valueType }: PlxRouteQuery) =>
  useMemo(
    () => getPlxRouting({ category, entityType, platform, valueType }),
    [category, entityType, platform, valueType],
  );

export const getEntityType = (variant?: OfferBlockVariant): PlxEntityType =>
  variant && variant !== 'MIXED' && Object.hasOwn(OfferBlockVariant, variant) ? variant : 'OFFER';

/** The routes of a card that stands for `variant`. */
export const resolveCardRoute = ({ zelkCategory, valueType }: PlxOffer, variant?: OfferBlockVariant) =>
  getPlxCardRouting({ category: zelkCategory, entityType: getEntityType(variant), platform: 'mobile', valueType });

/** What one block of a `MIXED` placement stands for. */
export function resolveBlockVariant(
  variant: OfferBlockVariant,
  fallbackKey?: string,
  variants?: Record<string, OfferBlockVariant>,
  preferredKey?: string,
): OfferBlockVariant {
  if (variant !== 'MIXED' || !variants || !(preferredKey || fallbackKey)) return variant;
  return variants[preferredKey ?? ''] || variants[fallbackKey ?? ''] || 'MERCHANT';
}

export const getConciergePayloadConfig = (category?: ZelkCategory): ConciergePayload[] =>
  (category && PLX_ROUTING_TABLE.categoryRouting[category]?.conciergePayload) || [];

export function evaluateConciergeCondition(
  { field, exists, equals, notEquals }: ConciergeCondition,
  data: object,
): boolean {
  const value = getValueByPath(data, field);
  if (exists !== undefined) return exists === (value != null);
  if (equals !== undefined) return value === equals;
  return notEquals === undefined || value !== notEquals;
}

/** The first entry of the variant whose conditions hold for `data`, else the default entry of any variant. */
export const matchConciergeVariant = <Payload extends ConciergePayload>(
  entries: readonly Payload[] | null | undefined,
  variant: string,
  data: object,
): Payload | null =>
  entries?.find(
    (entry) =>
      entry.variant === variant && [entry.when ?? []].flat().every((when) => evaluateConciergeCondition(when, data)),
  ) ??
  entries?.find((entry) => entry.default) ??
  null;

/** Each tells whether it took the press; otherwise the card does what it can. */
export type PlxRouteHandlers = Partial<Record<PlxMainRoute, (offer: PlxOffer) => boolean>>;

const RouteHandlersContext = createContext<PlxRouteHandlers>({});

/** `<PlxRoutingProvider value={{ MAP_PDP: openMerchant }}>` takes over those presses of the cards inside it. */
export const PlxRoutingProvider = RouteHandlersContext.Provider;

export const usePlxRouteHandlers = () => useContext(RouteHandlersContext);
