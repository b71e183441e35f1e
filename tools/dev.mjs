import { installPackages, run } from './install.mjs'

installPackages()
run('npx', ['vite'])
