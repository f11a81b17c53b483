/** A random version 4 UUID from the phone's secure source. */
export { randomUUID as randomUuid } from 'expo-crypto';
