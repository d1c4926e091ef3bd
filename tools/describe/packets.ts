import { ByteWriter, MAX_PACKET } from '#platform/core/remote/bytes';
import { cover, writeCall, writeProps } from '#platform/core/remote/packets';
import type { ClassEntry, MethodEntry, Schema } from '#platform/core/remote/Schema';
import { parseField } from '#platform/core/remote/types';
import { field } from './fields';
import type { CallNotes } from './notes';
import type { Said } from './said';

type Notes = CallNotes['notes'];

export const noted = (note: string | undefined) => (note ? { note } : {});

/**
 * Returns a description of all classes, structures and calls, and of the packet format. Uses the client's own code to
 * create it.
 */
export function describe(
  schema: Schema,
  { notes, areas, about }: CallNotes,
  { greeting, examples: sent }: Said,
) {
  const types: ClassEntry[] = [];
  for (let type = schema.classOf(1); type; type = schema.classOf(types.length + 1)) types.push(type);
  const structures = [...schema.structs].sort(([a], [b]) => (a < b ? -1 : 1));
  return {
    version: schema.version,
    areas: about,
    classes: Object.fromEntries(types.map(type => [type.name, describeClass(type, notes)])),
    structures: Object.fromEntries(
      structures.map(([name, fields]) => [
        name,
        {
          ...noted(notes.get(name)),
          fields: Object.entries(fields).map(([key, text]) => {
            const { type, optional: isOptional } = parseField(text);
            return field(key, type, { isOptional, note: notes.get(`${name}.${key}`) });
          }),
        },
      ]),
    ),
    // If a class declares an inherited call again, only the new declaration is described.
    calls: withAreasOfRequests(
      schema.MethodList.filter(
        entry => schema.methodsOf(entry.className, entry.server).get(entry.name) === entry,
      ).map(entry => describeCall(entry, schema.classOf(entry.className)!, notes, areas, schema, sent)),
    ),
    greeting,
    wire: {
      longest: { toClient: MAX_PACKET, toServer: MAX_PACKET >> 4 },
      elements: schema.types.elements.map(({ name }) => name),
      leads: leads(),
      examples: examples(schema),
    },
  };
}

export type Description = ReturnType<typeof describe>;

/** Returns the comment on a member of a class. Inherited members are described in a base class. */
const noteOf = ({ name, bases }: ClassEntry, path: string, notes: Notes) =>
  [name, ...bases].map(each => notes.get(`${each}.${path}`)).find(Boolean);

function describeClass(type: ClassEntry, notes: Notes) {
  return {
    number: type.id,
    ...noted(notes.get(type.name)),
    ...(type.bases.length && { bases: type.bases }),
    properties: type.props.map(({ name, type: { name: kind, empty }, first }) =>
      field(name, kind, {
        note: noteOf(type, `props.${name}`, notes),
        isOptional: first === undefined,
        first: first === empty ? '' : JSON.stringify(first),
      }),
    ),
  };
}

function describeCall(
  entry: MethodEntry,
  type: ClassEntry,
  notes: Notes,
  areas: Notes,
  schema: Schema,
  examples: Said['examples'],
) {
  const { counter, className, name, server, toClient, isStatic, args, wire } = entry;
  return {
    number: counter,
    class: className,
    name,
    from: toClient ? 'server' : 'client',
    ...(isStatic && { static: true }),
    arguments: args.map((arg, place) => `${arg.name}: ${wire![place].name}`),
    area: noteOf(type, `${server}.${name}`, areas) ?? areas.get(className),
    ...noted(noteOf(type, `${server}.${name}`, notes)),
    answer: schema.answerTo(entry) || undefined,
    example: examples.get(counter),
  };
}

/** Moves answers to the feature of their request, unless requests of several features have the same answer. */
function withAreasOfRequests(calls: ReturnType<typeof describeCall>[]) {
  const areas = new Map<string, Set<string | undefined>>();
  for (const { class: className, answer, area } of calls) {
    const name = `${className}.${answer}`;
    areas.set(name, (areas.get(name) ?? new Set()).add(area));
  }
  return calls.map(call => {
    const [area, ...others] = areas.get(`${call.class}.${call.name}`) ?? [];
    return area && !others.length ? { ...call, area } : call;
  });
}

/**
 * Returns a table for characters that are encoded in two bytes. The index is the first byte minus 128. The value is the
 * high byte of the character's UTF-16 code.
 */
function leads(): number[] {
  const found: number[] = [];
  for (let high = 0; high < 256; high++) {
    const [, lead] = written(to => to.text(String.fromCharCode((high << 8) | 255)));
    if (lead < 255) found[lead - 128] = high;
  }
  return found;
}

function written(write: (to: ByteWriter) => void): Uint8Array {
  const to = new ByteWriter();
  write(to);
  return to.end();
}

const hex = (bytes: Uint8Array) => Buffer.from(bytes).toString('hex');

const ITEM = { idx: 1, id: 171_100, num: 2, extra: '' };
/** Sample values by type. Most of them are the lowest or highest values of a format. */
const VALUES: Readonly<Record<string, readonly unknown[]>> = {
  int: [0, 191, 192, 8383, 8384, 1_581_247, 1_581_248, 51_912_895, 51_912_896, -1, -193],
  int48: [2 ** 32, 2 ** 40, 2 ** 47 - 1],
  bool: [true],
  float: [0.5],
  double: [3, 0.1],
  string: ['Li', '落霞', 'é🐉'],
  'int[]': [[], [7, 300]],
  ItemInfo: [ITEM],
  'ItemInfo[]': [
    [ITEM, { ...ITEM, idx: 2, num: 5, fromId: 9 }],
    [ITEM, ITEM],
  ],
};

/**
 * Returns examples of encoded data: sample values, a list that contains its element type, properties of an entity, and
 * the calls of a login.
 */
function examples(schema: Schema) {
  const values = Object.entries(VALUES).flatMap(([kind, list]) =>
    list.map(value => ({
      kind,
      value,
      bytes: hex(written(to => schema.types.find(kind)!.write(to, value))),
    })),
  );
  const list = Object.assign(schema.newArray('int'), [7, 300]);
  const array = hex(written(to => schema.types.find('array')!.write(to, list)));
  const properties = { level: 7, name: '阿远' };
  const seed = 4711;
  const calls: [className: string, name: string, eid: number, args: unknown[]][] = [
    ['Client', 'setNetSeed', 0, [seed, 0]],
    ['Gateway', 'checkVersion', 0, [schema.version]],
    ['Client', 'connectError', 0, [0]],
    ['Account', 'onLogin', 5, [0, 2 ** 40]],
  ];
  return {
    values: [...values, { kind: 'array', elements: 'int', value: [7, 300], bytes: array }],
    properties: {
      class: 'Player',
      values: properties,
      bytes: hex(writeProps(schema.classOf('Player')!, properties)),
    },
    calls: calls.map(([className, name, eid, args]) => {
      const entry = schema.MethodList.find(each => each.className === className && each.name === name)!;
      const packet = writeCall(entry, eid, args);
      const bytes = hex(packet);
      cover(packet, seed);
      // `setNetSeed` sends the seed, so this call can't be encrypted.
      const covered = name === 'setNetSeed' ? undefined : hex(packet);
      return { class: className, name, ...(eid && { entity: eid }), arguments: args, bytes, covered };
    }),
    seed,
  };
}
