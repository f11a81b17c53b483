const motion = require('react-native-reanimated/jest/resolver');
const phone = require('@react-native/jest-preset/jest/resolver');

/** The phone's files, but for the parts of motion that run on a thread which Jest does not have. */
module.exports = (request, options) =>
  motion(request, {
    ...options,
    defaultResolver: (path, inner) => phone(path, { ...inner, defaultResolver: options.defaultResolver }),
  });
