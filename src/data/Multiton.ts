import { classes } from '#platform/core/classes';

type Keyed = new (key: string) => object;

/** Keeps one instance of a class for each key. */
export class Multiton {
  /** Instances by class name and key. Each class has two names, for example "com.CallQueue" and "CallQueue". */
  static readonly _instances = new Map<string, Map<string, object>>();

  static set(instance: object, key: string): void {
    const name = nameOf(instance.constructor as Keyed);
    const instances = Multiton.#instancesOf(name);
    if (instances.has(key)) throw new Error(`Multiton instance already exists: ${name}:${key}`);
    instances.set(key, instance);
  }

  /** Returns the instance with this key. Creates the instance if it doesn't exist. */
  static get<T extends object>(type: new (key: string) => T, key: string): T {
    const instances = Multiton.#instancesOf(nameOf(type));
    let instance = instances.get(key) as T | undefined;
    if (!instance) {
      instance = new type(key);
      instances.set(key, instance);
    }
    return instance;
  }

  /** Unused in this project, but kept for extensions. */
  static getByName(className: string, key: string): object | undefined {
    return Multiton._instances.get(className)?.get(key);
  }

  static #instancesOf(name: string): Map<string, object> {
    let instances = Multiton._instances.get(name);
    if (!instances) {
      instances = new Map();
      Multiton._instances.set(name, instances);
      Multiton._instances.set(name.slice(name.lastIndexOf('.') + 1), instances);
    }
    return instances;
  }
}

/**
 * Returns the name under which the instances of a class are stored. An unregistered class must not share the instances
 * of its base class.
 */
function nameOf(type: Keyed): string {
  const name = classes.nameOf(type);
  return classes.find(name) === type ? name : type.name;
}

classes.register('com.Multiton', Multiton);
