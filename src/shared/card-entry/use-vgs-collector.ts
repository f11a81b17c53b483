import { selectIsProd } from '@core/features/app-config/selectors';
import { Config } from '@core/services/config/build-config';
import { createVaultCollector } from '@platform/card-vault';
import type { VaultCollector } from '@platform/card-vault/types';
import { useMemo } from 'react';
import { useSelector } from 'react-redux';

const otherCardsVault = (isProd: boolean) =>
  isProd ? Config.PROD_VGS_3P_CARDS_VAULT : Config.STAGING_VGS_3P_CARDS_VAULT;

const zelkCardVault = (isProd: boolean) =>
  isProd ? Config.PROD_VGS_ZELK_CARD_VAULT : Config.STAGING_VGS_ZELK_CARD_VAULT;

function build(vaultId: string | undefined, isProd: boolean): VaultCollector | undefined {
  try {
    return createVaultCollector(vaultId ?? '', isProd ? 'live' : 'sandbox');
  } catch (error) {
    console.error('Failed to initialize VGS Collector:', error);
    return undefined;
  }
}

/** The vault's form for one kind of card; none when the build names no vault for it. */
export function useVgsCollector(kind: string): { collector?: VaultCollector } {
  const isProd = useSelector(selectIsProd);
  const vaultId = kind === 'zelk-card' ? zelkCardVault(isProd) : otherCardsVault(isProd);
  // A new collector would lose what the member has typed.
  const collector = useMemo(() => {
    if (vaultId) return build(vaultId, isProd);
    console.error('VGS vault key not configured');
    return undefined;
  }, [vaultId, isProd]);
  return { collector };
}

/** The vault's form for cards that the card networks know already. */
export function useInstantLinkCollector(): { collector?: VaultCollector } {
  const isProd = useSelector(selectIsProd);
  const vaultId = otherCardsVault(isProd);
  const collector = useMemo(() => build(vaultId, isProd), [vaultId, isProd]);
  return { collector };
}
