import axios from 'axios';
import { refuseForeignPages } from './foreign-pages';
import type { CreateHttpClient } from './types';

/** The system's own cookies stay out of it: a request carries exactly the ones that it was given. */
export const createHttpClient: CreateHttpClient = (defaults) =>
  refuseForeignPages(axios.create({ withCredentials: false, ...defaults }));
