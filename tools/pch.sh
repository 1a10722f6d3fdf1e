#!/bin/sh
# Builds the precompiled header without ccache and leaves a checksum without paths, which ccache hashes in its place.
case "$*" in *-emit-pch*) ;; *) exec ccache "$@" ;; esac
"$@" || exit
while [ "$1" != -o ]; do shift; done
sed 's/^[^:]*://; s/\\$//' "$2.d" | xargs cat | sha256sum > "$2.sum"
