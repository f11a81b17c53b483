import { partnerAddress } from '@platform/partner-sheet/partner-address';
import { assertStandInsEnabled } from '@platform/stand-in';
import type { VaultCollector, VaultEnvironment } from './types';

type Value = string | Record<string, string>;

/** What an input lends to the vault. Nothing but this module ever calls `read`. */
interface VaultField {
  read(): Value;
  write(text: string): void;
  focus(): void;
}

const fieldsOf = new WeakMap<VaultCollector, Map<string, VaultField>>();

/**
 * An input joins the vault's form, and stays in it when it closes: a member may leave the checkout while the price of what
 * they have just paid for is read once more.
 */
export function attachField(collector: VaultCollector, name: string, field: VaultField): void {
  fieldsOf.get(collector)?.set(name, field);
}

/** For the card scanner, which writes what it reads straight into the inputs. */
export function fillField(collector: VaultCollector, name: string, text: string): void {
  fieldsOf.get(collector)?.get(name)?.write(text);
}

/** Leads the member to an input, such as one that they left empty. */
export function focusField(collector: VaultCollector, name: string): void {
  fieldsOf.get(collector)?.get(name)?.focus();
}

function sealed(fields: Map<string, VaultField>): string {
  const values = Object.fromEntries([...fields].map(([name, field]) => [name, field.read()]));
  return btoa(encodeURIComponent(JSON.stringify(values)));
}

/**
 * Stands in for the partner's vault, which can't be had here. The body travels with its placeholders and the values
 * apart from it, so that neither the app nor a log of requests ever holds them; the vault joins the two.
 */
export function createVaultCollector(vaultId: string, environment: VaultEnvironment): VaultCollector {
  assertStandInsEnabled('The card vault');
  if (!vaultId) throw new Error('A collector needs the id of its vault');
  const fields = new Map<string, VaultField>();
  let customHeaders: Record<string, string> = {};

  const collector: VaultCollector = {
    setCustomHeaders(headers) {
      customHeaders = headers;
    },
    async submit(path, method, extraData = {}, body) {
      const structure = body ?? Object.fromEntries([...fields.keys()].map((name) => [name, `{{${name}}}`]));
      const response = await fetch(
        `${partnerAddress}/card-vault/${environment}/${encodeURIComponent(vaultId)}${path}`,
        {
          method,
          headers: { ...customHeaders, 'content-type': 'application/json', 'x-vault-fields': sealed(fields) },
          body: JSON.stringify({ ...structure, ...extraData }),
        },
      );
      return { status: response.status, response };
    },
  };
  fieldsOf.set(collector, fields);
  return collector;
}
