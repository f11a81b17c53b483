import { PRODUCTION_WEBSITE } from '@core/services/config/hosts';

export const CONCIERGE_TEXT = {
  CX_AI_HANDOFF_LIVE: 'I’m bringing in a teammate who can take it from here. They’ll see everything we’ve covered.',
  CX_AI_HANDOFF_TICKET: 'This needs a closer look from our team. I’m passing along everything we’ve covered.',
  THINKING_TIMEOUT: 'This is taking longer than expected. Please try sending your message again.',
  AGENT_CONNECTED: 'You’re connected with a Zelk specialist',
  WAIT_FOR_RESPONSE: 'Please wait until the previous response is finished.',
  CONVERSATION_CLOSED: 'This conversation has been closed. Start a new chat to send your message.',
  UPLOAD_FAILED: 'We couldn’t upload your attachment. Please try again.',
  GENERIC_ERROR: 'Something went wrong. Please try again.',
};

export const PRIVACY_TERMS_TEXT = {
  TITLE: 'Privacy and terms',
  DISCLOSURE_PREFIX:
    'Zelk Concierge uses AI and can make mistakes. Conversations may be recorded and reviewed to improve our service. By chatting, you agree to our ',
  PRIVACY_LINK_LABEL: 'Privacy Policy',
  CONJUNCTION: ' and ',
  TC_LINK_LABEL: 'Terms and Conditions',
  SUFFIX: '.',
  CLOSE: 'Close',
  PRIVACY_URL: process.env.EXPO_PUBLIC_CONCIERGE_PRIVACY_URL || `${PRODUCTION_WEBSITE}/privacy`,
  TC_URL: process.env.EXPO_PUBLIC_CONCIERGE_TERMS_URL || `${PRODUCTION_WEBSITE}/terms`,
};

export const SECTION_TITLES = {
  ACTIONS: 'Actions',
  MERCHANTS: 'Merchants',
  BENEFITS: 'Benefits',
  ROUTES: 'Navigate to',
  ASK_CONCIERGE: 'Ask Zelk Concierge',
};

export const ASK_CONCIERGE_PROMPTS = [
  'Are there any open fitness classes near me today',
  'What are the best Italian spots near me?',
  'Can you help me submit a service request?',
];
