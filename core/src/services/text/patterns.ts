/** What forms accept. Each pattern is matched against the whole input. */
export const email =
  /^(([^<>()[\]\\.,;:\s@"]+(\.[^<>()[\]\\.,;:\s@"]+)*)|(".+"))@((\[[0-9]{1,3}\.[0-9]{1,3}\.[0-9]{1,3}\.[0-9]{1,3}\])|(([a-zA-Z\-0-9]+\.)+[a-zA-Z]{2,}))$/;

export const phone = /^\d{10}$/;

export const achAccountRegex = /^\d{5,17}$/;
export const achRoutingRegex = /^\d{9}$/;
export const achNicknameRegex = /^[\w\s]+$/;

export const currencyRegex = /^[+-]?[0-9]{1,3}(?:,?[0-9]{3})*(?:\.[0-9]{2})?$/;

export const alphabetRegex = /^[A-Za-z\s]+$/;
export const geolocationRegex = /^[A-Za-z0-9\s\-'.,&]+$/;
export const airlineCode = /^[A-Z0-9]{2}$/;
