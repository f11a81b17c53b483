export { memberOf } from './sessions.ts';
