// Each area registers its answers when it is imported.
import.meta.glob(['../**/*.ts', '!../index.ts', '!../core/**', '!../**/*.test.ts'], { eager: true });
