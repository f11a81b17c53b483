import { piece, type World } from '../../kit/world.ts';
import { accountOf } from '../account/world.ts';
import { creditScoresOf } from '../rent-reporting/score.ts';
import { ADA_ID } from '../start/members.ts';
import type { Optimization } from './pricing.ts';

export interface Preferences {
  maxPaymentAmount?: number | null;
  mortgageOptimization?: Optimization | null;
  minimumLivingArea?: number | null;
  maximumLivingArea?: number | null;
  minimumBedroomsTotal?: number | null;
  minimumBathroomsTotal?: number | null;
}

export interface AgentRequest {
  /** A listing's id, or the place id of an area. */
  subject: string;
  label: string;
  tourAt?: string;
  timeZone: string;
  message: string;
  hasExclusiveAgentAgreement: boolean;
}

export interface LeadDocument {
  id: string;
  fileName: string;
  version: number;
  uploadedAt: string;
}

export interface Buyer {
  profile: {
    annualIncome?: number;
    liabilitiesSum?: number;
    manualFicoScore?: number | null;
    experianFicoScore?: number;
    buyingPowerPreferences?: Preferences;
  };
  /** Listing ids, newest first. */
  favorites: string[];
  requests: AgentRequest[];
  firstRequestedAt?: string;
  prescreening?: Record<string, unknown>;
  lead?: { id: string; state: string; answers: Record<string, unknown>; documents: LeadDocument[] };
}

const buyers = piece('buy-a-home', (): Record<string, Buyer> => ({}));

export function buyerOf({ world, memberId }: { world: World; memberId: string }): Buyer {
  const all = buyers(world);
  all[memberId] ??= {
    profile: {},
    // One of Ada's has been sold since she saved it.
    favorites: memberId === ADA_ID ? ['ny-1021', 'ny-1014'] : [],
    requests: [],
  };
  const buyer = all[memberId];
  // Whoever has switched credit education off doesn't share their score.
  const isShared = !accountOf(world, memberId).switchedOff.includes('CREDIT_EDUCATION');
  buyer.profile.experianFicoScore = isShared ? creditScoresOf(memberId).at(-1) : undefined;
  return buyer;
}

export const ficoScoreOf = ({ profile }: Buyer) => profile.manualFicoScore ?? profile.experianFicoScore ?? 720;
