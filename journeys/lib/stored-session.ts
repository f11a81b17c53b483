import type { Page } from 'playwright-core';

interface Login {
  email: string;
  password: string;
}

interface Cookie {
  name: string;
  value: string;
  path: string;
  secure: boolean;
  httpOnly: boolean;
}

const toCookie = (header: string): Cookie => {
  const [pair = ''] = header.split(';');
  const [name = '', ...value] = pair.split('=');
  return { name, value: value.join('='), path: '/', secure: true, httpOnly: true };
};

/** Signs in at the service, and gives what the app would keep of it in its secure storage. */
async function startSession(url: string, { email, password }: Login) {
  const response = await fetch(`${url}/-/api/public/auth/pwd`, {
    method: 'PUT',
    headers: { 'content-type': 'application/json', 'x-app-user-agent': 'ZelkMobile/4.143.0 (Web; Chrome)' },
    body: JSON.stringify({ loginId: email, password, iframe: false }),
  });
  if (!response.ok) throw new Error(`${email} can't sign in: ${await response.text()}`);
  const { idToken, accessToken } = (await response.json()) as { idToken: string; accessToken: string };
  const cookies = (JSON.parse(response.headers.get('x-app-set-cookie') ?? '[]') as string[]).map(toCookie);
  if (cookies.length === 0) throw new Error(`The sign-in of ${email} set no cookies, so its session can't be renewed.`);
  return {
    idToken,
    accessToken,
    refreshTokenCookie: cookies.find(({ name }) => name === '__Host-zelk-rt'),
    sessionCookies: cookies.filter(({ name }) => name === 'KEYCLOAK_SESSION'),
  };
}

/** Writes the item as `platform/secure-storage` does in the browser. Runs in the page. */
async function store(text: string) {
  const settled = <T>(request: IDBRequest<T>) =>
    new Promise<T>((resolve, reject) => {
      request.onsuccess = () => resolve(request.result);
      request.onerror = () => reject(request.error);
    });
  const opening = indexedDB.open('zelk-secure', 1);
  opening.onupgradeneeded = () => {
    opening.result.createObjectStore('items');
    opening.result.createObjectStore('keys');
  };
  const database = await settled(opening);
  const open = (name: string) => database.transaction(name, 'readwrite').objectStore(name);
  let key = await settled<CryptoKey | undefined>(open('keys').get('seal'));
  if (!key) {
    key = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, ['encrypt', 'decrypt']);
    await settled(open('keys').put(key, 'seal'));
  }
  const iv = crypto.getRandomValues(new Uint8Array(12));
  const content = await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, key, new TextEncoder().encode(text));
  await settled(open('items').put({ iv, content }, 'session'));
  database.close();
}

/** Makes the member one who signed in earlier: the app's next start finds the session. */
export async function storeSession(page: Page, url: string, login: Login) {
  const session = await startSession(url, login);
  // An empty page of the app's origin, since only that can write to the app's storage.
  const empty = `${url}/empty-page`;
  const context = page.context();
  await context.route(empty, (route) => route.fulfill({ contentType: 'text/html', body: '<title>Empty</title>' }));
  await page.goto(empty);
  // The compiled function names its parts with this helper. A second phone's context doesn't have it.
  await page.evaluate('globalThis.__name ??= (given) => given');
  await page.evaluate(store, JSON.stringify(session));
  await context.unroute(empty);
}
