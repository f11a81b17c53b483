import { graphql } from '@core/services/content/graphql';
import { useContentQuery } from '@core/services/content/use-content-query';
import { useState } from 'react';
import {
  buildPropertyLogoSourceChain,
  hasValidLogoId,
  type LogoId,
  type LogoSource,
  type LogoVariant,
  type LogoVariants,
} from './logo-chain';

type LogoRecord = { slug: string } & Record<LogoVariant, { url: string } | null>;

export const buildPropertySlug = (id: LogoId) => `property-${id}`;
export const buildPropertyManagerSlug = (id: LogoId) => `property-manager-${id}`;

export const buildPropertyLogoQuery = () =>
  graphql<{ allPropertyLogos: LogoRecord[] }>(`
    query PropertyLogos($slugs: [String]) {
      allPropertyLogos(filter: { slug: { in: $slugs } }) {
        slug
        logo { url }
        cobrand { url }
        logomark { url }
      }
    }
  `);

export interface LogoOwner {
  propertyId?: LogoId;
  propertyManagerId?: LogoId;
  logoVariant?: LogoVariant;
}

/** Loads every variant, since the chain falls back on the others. */
export function usePropertyLogo({ propertyId, propertyManagerId }: LogoOwner) {
  const slugs = [buildPropertySlug(propertyId), buildPropertyManagerSlug(propertyManagerId)];
  const { data, loading } = useContentQuery(buildPropertyLogoQuery(), { variables: { slugs }, useCache: true });
  const [propertyVariants, propertyManagerVariants] = slugs.map((slug): LogoVariants => {
    const record = data?.allPropertyLogos?.find((known) => known.slug === slug);
    return { logo: record?.logo?.url, cobrand: record?.cobrand?.url, logomark: record?.logomark?.url };
  });
  return { propertyVariants, propertyManagerVariants, isLoading: loading };
}

/** `host` serves the static logo files. */
export function usePropertyLogoChain({ host, logoVariant = 'logo', ...ids }: LogoOwner & { host?: string }) {
  const { isLoading, ...variants } = usePropertyLogo(ids);
  if (isLoading) return { status: 'loading' as const, chain: undefined };
  const fileUrl = (folder: string, id: LogoId) =>
    host && hasValidLogoId(id) ? `${host}/static/${folder}/${encodeURIComponent(String(id))}.png` : undefined;
  const files = {
    propertyLogoUrl: fileUrl('property_logos', ids.propertyId),
    managerLogoUrl: fileUrl('property_manager_logos', ids.propertyManagerId),
  };
  const chain = buildPropertyLogoSourceChain({ requestedVariant: logoVariant, ...variants, ...ids, ...files });
  return { status: 'ready' as const, chain, ...files };
}

/** Walks a chain as its images fail, and starts over for a chain with other sources. */
export function usePropertyLogoStep({ chain = [] }: { chain?: LogoSource[] }) {
  const key = chain.map(({ url }) => url).join('\n');
  const [step, setStep] = useState({ key, position: 0 });
  if (step.key !== key) setStep({ key, position: 0 });
  const current = chain[step.position];
  return {
    current,
    isExhausted: step.position >= chain.length,
    advance() {
      const position = step.position + 1;
      setStep({ key, position });
      return { failed: current, isExhausted: position >= chain.length };
    },
  };
}
