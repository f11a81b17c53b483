import { isRecord } from '@core/services/utilities/is-record';
import {
  type DocumentNode,
  type FieldNode,
  type FragmentDefinitionNode,
  Kind,
  type OperationDefinitionNode,
  parse,
  type SelectionSetNode,
  valueFromASTUntyped,
} from 'graphql';
import type { World } from './world.ts';

/** What a root field of the content service is asked for. */
export interface ContentQuery {
  args: Record<string, unknown>;
  world: World;
  now(): Date;
}

/** One root field of the content service. Its records are plain objects; the query picks what it wants from them. */
export interface ContentField {
  name: string;
  /**
   * The record, the list of records, or null. A record that a query selects by type names its model in `_modelApiKey`
   * (`hero` is a `HeroRecord`) or its type in `__typename`.
   */
  resolve: (query: ContentQuery) => unknown;
}

export interface ContentResult {
  data: Record<string, unknown>;
  /** Root fields that nobody registered. */
  unknown: string[];
}

type Variables = Record<string, unknown>;

export function answerContent(
  fields: ContentField[],
  request: { query: string; variables?: Variables; operationName?: string },
  context: Omit<ContentQuery, 'args'>,
): ContentResult {
  const document = parse(request.query);
  const operation = findOperation(document, request.operationName);
  const variables = withDefaults(operation, request.variables ?? {});
  const reader = new RecordReader(document, variables);
  const result: ContentResult = { data: {}, unknown: [] };

  for (const field of reader.fieldsOf(operation.selectionSet, null)) {
    const name = field.name.value;
    const known = fields.find((candidate) => candidate.name === name);
    if (!known) {
      result.unknown.push(name);
      continue;
    }
    const value = known.resolve({ ...context, args: reader.argumentsOf(field) });
    result.data[field.alias?.value ?? name] = reader.select(value, field.selectionSet);
  }
  return result;
}

function findOperation(document: DocumentNode, name?: string): OperationDefinitionNode {
  const operations = document.definitions.filter((definition) => definition.kind === Kind.OPERATION_DEFINITION);
  const found = name ? operations.find((operation) => operation.name?.value === name) : operations[0];
  if (!found) throw new Error('The document holds no such operation.');
  return found;
}

function withDefaults(operation: OperationDefinitionNode, given: Variables): Variables {
  const defaults: Variables = {};
  for (const { variable, defaultValue } of operation.variableDefinitions ?? []) {
    if (defaultValue) defaults[variable.name.value] = valueFromASTUntyped(defaultValue);
  }
  return { ...defaults, ...given };
}

class RecordReader {
  private readonly fragments = new Map<string, FragmentDefinitionNode>();

  constructor(
    document: DocumentNode,
    private readonly variables: Variables,
  ) {
    for (const definition of document.definitions) {
      if (definition.kind === Kind.FRAGMENT_DEFINITION) this.fragments.set(definition.name.value, definition);
    }
  }

  argumentsOf(field: FieldNode): Record<string, unknown> {
    return Object.fromEntries(
      (field.arguments ?? []).map((argument) => [
        argument.name.value,
        valueFromASTUntyped(argument.value, this.variables),
      ]),
    );
  }

  select(value: unknown, selection: SelectionSetNode | undefined): unknown {
    if (value === undefined || value === null) return null;
    if (Array.isArray(value)) return value.map((entry) => this.select(entry, selection));
    if (!selection || typeof value !== 'object') return value;

    const record = value as Record<string, unknown>;
    const picked: Record<string, unknown> = {};
    for (const field of this.fieldsOf(selection, record)) {
      const key = field.alias?.value ?? field.name.value;
      const part = this.select(readField(record, field.name.value), field.selectionSet);
      picked[key] = isRecord(picked[key]) && isRecord(part) ? { ...picked[key], ...part } : part;
    }
    return picked;
  }

  /** The fields that a selection asks of this record, with those of the fragments that fit its type. */
  fieldsOf(selection: SelectionSetNode, record: Record<string, unknown> | null): FieldNode[] {
    return selection.selections.flatMap((node) => {
      if (node.kind === Kind.FIELD) return [node];
      const fragment = node.kind === Kind.FRAGMENT_SPREAD ? this.fragments.get(node.name.value) : node;
      if (!fragment) throw new Error(`Unknown fragment ${node.kind === Kind.FRAGMENT_SPREAD ? node.name.value : ''}`);
      const wanted = fragment.typeCondition?.name.value;
      if (wanted && record && !isOfType(record, wanted)) return [];
      return this.fieldsOf(fragment.selectionSet, record);
    });
  }
}

const typeOfModel = (model: string) =>
  `${model.replace(/(^|_)([a-z0-9])/g, (_match, _start, letter: string) => letter.toUpperCase())}Record`;

function typeOf(record: Record<string, unknown>): string | undefined {
  if (typeof record.__typename === 'string') return record.__typename;
  return typeof record._modelApiKey === 'string' ? typeOfModel(record._modelApiKey) : undefined;
}

/** A record that does not say what it is fits every fragment: fields of one type only need no name. */
function isOfType(record: Record<string, unknown>, wanted: string): boolean {
  const type = typeOf(record);
  return type === undefined || type === wanted;
}

const readField = (record: Record<string, unknown>, name: string) =>
  name === '__typename' ? typeOf(record) : record[name];

/** The part of a list that a query's `filter: { id: { in: […] } }`, `first` and `skip` leave. */
export function matching<T extends object>(records: T[], args: Record<string, unknown>): T[] {
  const filter = isRecord(args.filter) ? args.filter : {};
  const found = records.filter((record) =>
    Object.entries(filter).every(([name, test]) => holds((record as Record<string, unknown>)[name], test)),
  );
  const skip = typeof args.skip === 'number' ? args.skip : 0;
  return found.slice(skip, typeof args.first === 'number' ? skip + args.first : undefined);
}

function holds(value: unknown, test: unknown): boolean {
  if (!isRecord(test)) return true;
  return Object.entries(test).every(([operator, wanted]) => {
    if (operator === 'eq') return value === wanted;
    if (operator === 'neq') return value !== wanted;
    if (operator === 'in') return [wanted].flat().includes(value);
    if (operator === 'notIn') return ![wanted].flat().includes(value);
    throw new Error(`The content service has no filter "${operator}".`);
  });
}
