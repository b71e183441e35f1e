import { installChromium, installPackages, run } from './install.mjs'

installPackages()
installChromium()
run('npx', ['tsc', '--noEmit'])
run('npx', ['oxlint'])
run('npx', ['vitest', 'run'])
run('npx', ['vite', 'build', '--logLevel', 'warn'])
run('npx', ['playwright', 'test'])
