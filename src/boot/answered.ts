/** Calls `ask` and waits until the host has called back. Rejects if `ask` fails, or after `patience` milliseconds. */
export async function answered<T>(
  ask: (answer: (result: T) => void) => unknown,
  patience: number,
): Promise<T> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  try {
    return await new Promise<T>((resolve, reject) => {
      timer = setTimeout(() => reject(new Error(`No answer from the host after ${patience} ms`)), patience);
      Promise.resolve(ask(resolve)).catch(reject);
    });
  } finally {
    clearTimeout(timer);
  }
}
