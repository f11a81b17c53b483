/** Which of the portraits that can be drawn for a name suits its bearer; everyone else gets the first. */
const PORTRAITS: Record<string, number> = {
  'Amara Diallo': 4,
  'Caleb Hutchins': 3,
  'Ezra Klein-Ortiz': 4,
  'Felix Baumann': 6,
  'Grace Okonkwo': 3,
  'Hana Sato': 14,
  'Ingrid Olsen': 11,
  'Ingrid Solberg': 5,
  'Jonah Weiss': 2,
  'June Park': 11,
  'Lina Ferrante': 5,
  'Luis Ortega': 3,
  'Marcus Bell': 2,
  'Mei-Lin Tran': 10,
  'Noor Haddad': 3,
  'Priya Nair': 13,
  'Priya Shah': 3,
  'Sofia Alvarez': 2,
  'Tomás Rivera': 5,
  'Walter Brandt': 2,
  'Yara Mansour': 2,
};

/** The seed of a demo person's portrait, the same wherever the person appears. */
export const portraitSeedOf = (name: string) => [name, PORTRAITS[name]].filter(Boolean).join(' ');
