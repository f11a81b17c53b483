import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { findSourceFiles, loadSourceFile, ROOT } from './source-files';

// Redux Toolkit keeps one of two definitions with the same name without an error, and lazily loaded features may meet
// only on a member's phone. So this test loads them all and records each name as it is defined.

type Options = { endpoints(build: unknown): object };

const mockSliceNames: string[] = [];
const mockEndpointNames: string[] = [];

jest.mock('@reduxjs/toolkit', () => {
  const toolkit = jest.requireActual('@reduxjs/toolkit');
  const createSlice = (options: object) => {
    const slice = toolkit.createSlice(options);
    // A query service builds slices of its own, named `<service>/queries` and so on.
    if (!slice.name.includes('/')) mockSliceNames.push(slice.reducerPath);
    return slice;
  };
  return { ...toolkit, createSlice };
});

jest.mock('@core/services-query/create-api', () => {
  const query = jest.requireActual('@core/services-query/create-api');
  const createApi = (options: Options & { reducerPath: string }) => {
    const recorded = (given: Options): Options => ({
      ...given,
      endpoints(build) {
        const endpoints = given.endpoints(build);
        mockEndpointNames.push(...Object.keys(endpoints).map((name) => `${options.reducerPath}.${name}`));
        return endpoints;
      },
    });
    mockSliceNames.push(options.reducerPath);
    const api = query.createApi(recorded(options));
    const { injectEndpoints } = api;
    return Object.assign(api, { injectEndpoints: (injected: Options) => injectEndpoints(recorded(injected)) });
  };
  return { createApi };
});

const duplicatesIn = (names: string[]) => names.filter((name, index) => names.indexOf(name) !== index);

beforeAll(() => {
  for (const file of findSourceFiles(/./)) {
    const source = readFileSync(join(ROOT, file), 'utf8');
    if (/\b(createSlice|createApi|injectEndpoints)[(<]/.test(source)) loadSourceFile(file);
  }
}, 5 * 60_000);

test('no two endpoints of a query service share a name', () => {
  expect(mockEndpointNames).toContain('zelkApi.getCheckoutSession');
  expect(duplicatesIn(mockEndpointNames)).toEqual([]);
});

test('every slice and query service is in the store under a name of its own', () => {
  const { createAppStore } = require('@core/features/store/create-store');
  expect(duplicatesIn(mockSliceNames)).toEqual([]);
  expect(Object.keys(createAppStore({}).getState()).toSorted()).toEqual(mockSliceNames.toSorted());
});
